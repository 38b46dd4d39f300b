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

// The sprites of one resource folder, on common pages.
class Atlas
{
public:
    // The same path gives the same atlas, which lasts until the program ends or its bundle is unloaded;
    // none if there is none. Here and in Find letter case doesn't matter.
    static const Atlas* Load(std::string_view path);
    static std::shared_ptr<const Atlas> Load(BundleFiles& bundle, std::string_view path); // or throws

    const std::vector<Sprite>& Sprites() const { return _sprites; }
    // None if there is none of that name.
    Sprite Find(std::string_view name) const;
    // Brings its pages to the graphics device, if there is one, ahead of their use: they are unpacked in
    // the background and handed over one a frame. A page that is drawn sooner is fetched on the spot.
    Task<> Preload() const;
    // Takes them off it again. Its sprites stay good: a page that is drawn comes back.
    void Unload() const;
    int64_t BytesOnDevice() const;

private:
    using ReadFile = std::function<std::string(std::string_view file)>;
    struct Page
    {
        Texture texture;
        std::string file;
    };

    static std::unique_ptr<Atlas> Read(std::string_view path, const ReadFile& readFile);
    static Task<> Preload(std::vector<Page> pages, ReadFile readFile); // may outlast the atlas

    std::string _path;
    ReadFile _readFile;
    std::vector<Page> _pages;
    std::vector<Sprite> _sprites;
};
}
