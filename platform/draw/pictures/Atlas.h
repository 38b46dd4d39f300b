#pragma once

#include "platform/draw/pictures/Sprite.h"
#include "platform/time/Task.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace platform
{
class BundleFiles;
class JsonNode;

// The sprites of one resource folder, on common pages.
class Atlas
{
public:
    // The same path gives the same atlas, which lasts until the program ends or its bundle is unloaded;
    // none if there is none. Here and in Find letter case doesn't matter.
    static const Atlas* Load(std::string_view path);
    // Throws if there is none.
    static std::shared_ptr<const Atlas> Load(BundleFiles& bundle, std::string_view path);

    const std::vector<Sprite>& Sprites() const { return _sprites; }
    // None if there is none of that name.
    Sprite Find(std::string_view name) const;
    const std::vector<Texture>& Pages() const { return _pages; }
    // Preloads one page after the other, as a texture does.
    Task<> Preload() const;
    static Task<> Preload(std::string path); // Logs an error if there is no such atlas.
    void Unload() const;
    int64_t BytesOnDevice() const;

private:
    // Finds a file on the game's thread, for its bundle may close at any time. Any thread can then read it.
    using Reading = std::function<std::string()>;
    using FindFile = std::function<Reading(std::string_view file)>;

    static std::unique_ptr<Atlas> Read(std::string_view path, const FindFile& findFile);
    static Texture ReadPage(const JsonNode& node, const std::string& folder, const FindFile& findFile);

    std::string _path;
    std::vector<Texture> _pages;
    std::vector<Sprite> _sprites;
};
}
