/*
 * Turns the unpacked files of an archive into a list of entries, each holding a type, a bare name
 * and a function that makes the asset on demand. The constructor goes through the files and
 * decides by path and ending which entries each one gives; atlases are read at that point, the
 * rest when first asked for. Load and LoadAll search the list, and what they make stays in its
 * entry. The makers refer into the files, so the entries have to go before the files do. A list
 * shared by all bundles lets UnloadAll reach each living one.
 */
#include "platform/bundle/Bundle.h"

#include "platform/bundle/BundleFiles.h"
#include "platform/data/Files.h"
#include "platform/data/Text.h"
#include "platform/device/Log.h"
#include "platform/draw/pictures/Atlas.h"
#include "platform/motion/LoadOnce.h"
#include "platform/motion/SkeletonData.h"
#include "platform/scene/template/Prefab.h"
#include "platform/sound/AudioClip.h"

#include <filesystem>

namespace platform
{
namespace
{
constexpr std::string_view ATLAS_FOLDER = "art/";

std::vector<Bundle*>& AllBundles()
{
    // Never freed, so a bundle destroyed while the program exits still finds the list.
    static auto& all = *new std::vector<Bundle*>;
    return all;
}

Texture CutOut(BundleFiles& files, const Sprite& sprite)
{
    const Rect& area = sprite.Data().area;
    Texture texture = sprite.Texture().Part(static_cast<int>(area.x), static_cast<int>(area.y),
                                            static_cast<int>(area.width), static_cast<int>(area.height));
    // Tied to the files and not to the entry, so the cut-out ends with the bundle even if a caller
    // still holds it.
    files.OnClose([texture]() mutable { texture.Destroy(); });
    return texture;
}

Sprite Named(const std::string& name, const Texture& texture)
{
    SpriteData data = Sprite::Whole(texture).Data();
    data.name = name;
    return Sprite(std::move(data));
}
}

std::shared_ptr<Bundle> Bundle::Open(const std::string& file)
{
    return Of(ReadFile(file));
}

std::optional<Zip::Contents> Bundle::ReadFile(const std::string& file)
{
    const std::optional<std::string> bytes = Files::Read(file);
    // A missing file and bytes that don't unpack both end as nullopt, which Of turns into a null
    // pointer.
    return bytes ? Zip::Unpack(*bytes) : std::nullopt;
}

std::shared_ptr<Bundle> Bundle::Of(std::optional<Zip::Contents> contents)
{
    try
    {
        return contents ? std::make_shared<Bundle>(std::move(*contents)) : nullptr;
    }
    catch (const std::exception& error)
    {
        Log::Warning(std::string("a bundle is faulty: ") + error.what());
        return nullptr;
    }
}

Bundle::Bundle(Zip::Contents contents) : _files(std::make_unique<BundleFiles>(std::move(contents)))
{
    for (const auto& [file, bytes] : _files->All())
        AddFile(file);
    // Comes last because an exception from AddFile skips the destructor, and a pointer entered
    // earlier would stay in the list after its object is gone.
    AllBundles().push_back(this);
}

Bundle::~Bundle()
{
    std::erase(AllBundles(), this);
}

void Bundle::UnloadAll()
{
    // Unload leaves the list itself alone. An unloaded bundle stays in it until destroyed, and
    // unloading it again does nothing.
    std::ranges::for_each(AllBundles(), &Bundle::Unload);
}

void Bundle::Unload()
{
    // The makers hold references to the files and their names, so they go first. The reset then
    // runs the closing steps.
    _entries.clear();
    _files.reset();
}

// ---- What there is

template <class Make>
void Bundle::Add(std::string name, Make make)
{
    // The type is what `make` would return, found without calling it. Load must ask for exactly
    // that type, such as a shared_ptr to const and not the bare class.
    _entries.push_back({typeid(decltype(make())), std::move(name), std::move(make)});
}

// `file` is the name within _files, which outlives the entries.
void Bundle::AddFile(const std::string& file)
{
    BundleFiles& files = *_files;
    const std::string name = std::filesystem::path(file).stem();
    const std::string ending = std::filesystem::path(file).extension();
    // For "art/ui/shop.json" the name is "shop" and the path "art/ui/shop", so AddAtlas gets
    // "ui/shop". A .json outside that folder falls through to the last branch and is given as
    // plain bytes.
    const std::string path = file.substr(0, file.size() - ending.size());
    if (ending == ".json" && path.starts_with(ATLAS_FOLDER))
        AddAtlas(path.substr(ATLAS_FOLDER.size()));
    else if (ending == ".png" || ending == ".jpg" || ending == ".jpeg")
    {
        // Two entries share the name, told apart by type. `file` can be held by reference because
        // it is a key in the map of files.
        Add(name, [&files, &file] { return Texture::Load(files, file); });
        Add(name, [&files, &file, name] { return Named(name, Texture::Load(files, file)); });
    }
    else if (ending == ".ogg")
        Add(name, [&files, path] { return AudioClip::Load(files, path); });
    else if (ending == ".skeleton")
        Add(name, [&files, &file] { return LoadOnce<SkeletonData>(files, file); });
    else if (ending == ".xml")
        Add(name, [&files, path] { return Prefab::Load(files, path); });
    else if (ending != ".page")
        Add(name, [&files, &file] { return std::make_shared<const std::string>(files.Read(file)); });
}

void Bundle::AddAtlas(const std::string& path)
{
    // Read at once because the entries need the names of its sprites. A failure here leaves the
    // constructor as an exception.
    const std::shared_ptr<const Atlas> atlas = Atlas::Load(*_files, path);
    // Without a slash rfind gives npos, and adding 1 wraps to 0, so the whole path is the name.
    Add(path.substr(path.rfind('/') + 1), [atlas] { return atlas; });
    for (const Sprite& sprite : atlas->Sprites())
    {
        Add(sprite.Name(), [sprite] { return sprite; });
        Add(sprite.Name(), [this, sprite] { return CutOut(*_files, sprite); });
    }
}

// ---- Taking it out

Bundle::Asset Bundle::Take(Entry& entry)
{
    try
    {
        // If making fails, `made` stays empty: the asset comes back without a value, and the next
        // call tries again.
        if (!entry.made.has_value())
            entry.made = entry.make();
    }
    catch (const std::exception& error)
    {
        Log::Error("the bundle's " + entry.name + " is faulty: " + error.what());
    }
    return {entry.name, entry.made};
}

Bundle::Asset Bundle::Load(std::type_index type, std::string_view name)
{
    // The first match wins. Entries follow the path order of the map, so of two files with the
    // same name and type the earlier path is found.
    const auto found = std::ranges::find_if(_entries, [&](const Entry& entry)
                                            { return entry.type == type && EqualsNoCase(entry.name, name); });
    return found == _entries.end() ? Asset() : Take(*found);
}

std::vector<Bundle::Asset> Bundle::LoadAll(std::optional<std::type_index> type)
{
    std::vector<Asset> assets;
    for (Entry& entry : _entries)
    {
        if (!type || entry.type == *type)
            assets.push_back(Take(entry));
    }
    std::erase_if(assets, [](const Asset& asset) { return !asset.value.has_value(); });
    return assets;
}
}
