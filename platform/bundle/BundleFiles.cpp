/*
 * Keeps the open bundles in a list, newest first, through which a resource path is answered when
 * the program has no such file itself. Supplying picks the bundle, Read gives the bytes, and Once
 * keeps what was made of them by type and file.
 */
#include "platform/bundle/BundleFiles.h"

#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "platform/data/Text.h"

namespace platform
{
namespace
{
std::vector<BundleFiles*>& OpenBundles()
{
    static auto& open = *new std::vector<BundleFiles*>; // The one opened last stands first.
    return open;
}
}

BundleFiles::BundleFiles(Contents contents) : _contents(std::move(contents))
{
    OpenBundles().insert(OpenBundles().begin(), this);
}

BundleFiles::~BundleFiles()
{
    // Off the list first, so that no closing step can be supplied from a bundle that is going
    // away.
    std::erase(OpenBundles(), this);
    for (const auto& step : _closingSteps)
        step();
}

BundleFiles* BundleFiles::Supplying(std::string_view path)
{
    for (BundleFiles* files : OpenBundles())
    {
        const auto* file = files->Find(path);
        if (!file)
            continue;
        // The key is the address of the stored path, so every spelling in other letter case shares
        // one answer.
        const auto [hidden, isNew] = files->_hidden.try_emplace(&file->first);
        if (isNew)
            hidden->second = Paths::FindResource(path).has_value();
        // A file hidden by the program's own ends the search; older bundles aren't tried.
        return hidden->second ? nullptr : files;
    }
    return nullptr;
}

const BundleFiles::Contents::value_type* BundleFiles::Find(std::string_view path) const
{
    const auto found =
        std::ranges::find_if(_contents, [path](const auto& file) { return EqualsNoCase(file.first, path); });
    return found == _contents.end() ? nullptr : &*found;
}

const std::string& BundleFiles::Read(std::string_view path) const
{
    const auto* file = Find(path);
    if (!file)
        throw FileError("The bundle has no " + std::string(path));
    return file->second;
}

BundleFiles::Made BundleFiles::Once(std::type_index type, std::string_view path,
                                    const std::function<Made()>& make)
{
    // The null entry goes in before `make` runs. If making the file leads back to the same type
    // and file, it is found still null, and the exception stops an endless recursion.
    const auto [entry, isNew] = _made.try_emplace({type, &Read(path)});
    if (entry->second)
        return entry->second;
    if (!isNew)
        throw std::runtime_error(std::string(path) + " contains itself");
    try
    {
        return entry->second = make();
    }
    catch (...)
    {
        // A null left behind would make the next attempt look like a file that contains itself.
        _made.erase(entry);
        throw;
    }
}
}
