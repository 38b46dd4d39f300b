/*
 * Keeps a FileMap in memory and mirrors it to one encrypted file through FileIOExtension. Load
 * must have run before Save or Map, since both use the map unchecked. A failed write sets a flag
 * that makes later calls write again.
 */
#include "framework/core/files/FileMapStore.h"

#include "framework/core/files/FileIOExtension.h"
#include "framework/core/files/PassPhrases.h"
#include "framework/core/files/PathManager.h"
#include "platform/data/Files.h"
#include "platform/device/Log.h"

namespace game
{
FileMapStore::FileMapStore(std::string fileName, std::string passPhraseName)
    : _fileName(std::move(fileName)), _passPhraseName(std::move(passPhraseName))
{
}

bool FileMapStore::Load()
{
    // Memory is newer than the file here, so reading would lose changes. The write is tried again
    // instead.
    if (_isUnsaved)
    {
        Save();
        return true;
    }
    if (platform::Files::Exists(Path()))
    {
        const auto passPhrase = PassPhrase();
        _map = passPhrase ? FileIOExtension::LoadFromFile<FileMap>(Path(), *passPhrase) : std::nullopt;
    }
    if (_map)
        return true;
    // A bad file stays on the disk until the next Save replaces it.
    _map.emplace();
    return false;
}

void FileMapStore::Save()
{
    if (const auto passPhrase = PassPhrase())
        _isUnsaved =
            FileIOExtension::SaveAsFile(*_map, Path(), *passPhrase) != FileIOExtension::EReturn::SUCCESS;
}

void FileMapStore::SaveUnsaved()
{
    if (_isUnsaved)
        Save();
}

std::optional<std::string> FileMapStore::PassPhrase() const
{
    try
    {
        return PassPhrases::Of(_passPhraseName);
    }
    catch (const std::runtime_error& error)
    {
        platform::Log::Error(error.what());
        // Not an empty text, because FileIOExtension would take that as a wish for an unlocked
        // file.
        return std::nullopt;
    }
}

std::string FileMapStore::Path() const
{
    return PathManager::localSavePath() + "/" + _fileName;
}
}
