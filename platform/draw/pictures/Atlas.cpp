/*
 * Reads a JSON list of pages and sprites into an Atlas. Load tries the atlases it already has,
 * then a bundle, then the resource files. The last two end in Read, which makes the pages first,
 * because sprites refer to them by number. A page gets no pixels here but a source: calling that
 * finds the page's file, and calling what it returns unpacks it band by band. Sprites hold copies
 * of the page textures, which share one set of data.
 */
#include "platform/draw/pictures/Atlas.h"

#include "platform/bundle/BundleFiles.h"
#include "platform/data/Files.h"
#include "platform/data/JsonNode.h"
#include "platform/data/Paths.h"
#include "platform/data/Text.h"
#include "platform/device/Log.h"
#include "platform/draw/pictures/Image.h"
#include "platform/draw/pictures/TextureData.h"

#include <zstd.h>

#include <stdexcept>

namespace platform
{
namespace
{
constexpr int BAND_ROWS = 32;

std::string FileOf(std::string_view path)
{
    return "art/" + std::string(path) + ".json";
}

// The stream and its buffers are kept, for fresh memory is slow.
template <class TakeBand>
void UnpackBands(const std::string& path, std::string_view packed, int width, int height,
                 const TakeBand& take)
{
    // One stream per thread, so that several pages can be unpacked at once without a lock.
    thread_local const std::unique_ptr<ZSTD_DStream, decltype(&ZSTD_freeDStream)> stream(ZSTD_createDStream(),
                                                                                         ZSTD_freeDStream);
    // Starts afresh, also when an exception broke off the last page on this thread halfway.
    ZSTD_initDStream(stream.get());
    ZSTD_inBuffer in{packed.data(), packed.size(), 0};
    for (int top = 0; top < height; top += BAND_ROWS)
    {
        // A page of 70 rows comes as bands of 32, 32 and 6. They begin at even rows, which the
        // colour squares of DeviceRows need.
        Image band(width, std::min(BAND_ROWS, height - top));
        ZSTD_outBuffer out{band.pixels.data(), band.pixels.size(), 0};
        // The buffer has exactly the band's size, so a stream that ends early leaves it partly
        // filled and counts as damaged.
        if (ZSTD_isError(ZSTD_decompressStream(stream.get(), &out, &in)) || out.pos != out.size)
            throw std::runtime_error("damaged atlas page " + path);
        take({top, std::move(band)});
    }
}

// Has a list of its own, for it may outlast the atlas.
Task<> PreloadInTurn(std::vector<Texture> pages)
{
    for (const Texture& page : pages)
        co_await page.Preload();
}

void CheckPlace(const Rect& area, const Texture& page)
{
    const Vec2 end{area.x + area.width, area.y + area.height};
    if (area.x < 0 || area.y < 0 || area.width < 1 || area.height < 1 || end.x > page.Size().x ||
        end.y > page.Size().y)
        throw std::runtime_error("a part of an atlas doesn't lie on its page");
}

Vec2 ToVec2(const JsonNode& node)
{
    return {node[0].Float(), node[1].Float()};
}

Rect ToRect(const JsonNode& node)
{
    return {node[0].Float(), node[1].Float(), node[2].Float(), node[3].Float()};
}

Sprite ReadSprite(const JsonNode& node, const Texture& page)
{
    SpriteData data;
    data.name = node["name"].Text();
    data.texture = page;
    data.area = ToRect(node["rect"]);
    CheckPlace(data.area, page);
    data.size = ToVec2(node["size"]);
    data.pivot = ToVec2(node["pivot"]);
    const Vec2 offset = ToVec2(node["offset"]);
    const float scale = node["scale"].Float();
    // The offset is already in units, while the area is in pixels: 100 by 50 pixels at scale 2
    // make a picture of 50 by 25 units.
    data.picture = {offset.x, offset.y, data.area.width / scale, data.area.height / scale};
    const Rect border = ToRect(node["border"]); // left, bottom, right, top
    data.border = {border.x, border.y, border.width, border.height};
    return Sprite(std::move(data));
}
}

const Atlas* Atlas::Load(std::string_view path)
{
    // Held by pointer, so that an atlas stays at its address when the list grows.
    static std::vector<std::unique_ptr<Atlas>> loaded;
    const auto known = std::ranges::find_if(loaded, [path](const std::unique_ptr<Atlas>& atlas)
                                            { return EqualsNoCase(atlas->_path, path); });
    if (known != loaded.end())
        return known->get();
    if (BundleFiles* bundle = BundleFiles::Supplying(FileOf(path)))
        return Load(*bundle, path).get();
    // A missing atlas gives null here; one that is there but damaged throws from Read.
    if (!Paths::FindResource(FileOf(path)))
        return nullptr;
    const auto find = [](std::string_view file) -> Reading
    {
        // The path is looked up at once, but a missing file throws only when the result is called.
        const std::optional<std::string> found = Paths::FindResource(file);
        return [found, name = std::string(file)]
        { return found ? Files::ReadExisting(*found) : throw FileError("No resource " + name); };
    };
    return loaded.emplace_back(Read(path, find)).get();
}

std::shared_ptr<const Atlas> Atlas::Load(BundleFiles& bundle, std::string_view path)
{
    const auto make = [&]
    {
        const auto find = [&bundle](std::string_view file) -> Reading
        { return [bytes = bundle.Read(file)] { return bytes; }; };
        std::unique_ptr<Atlas> atlas = Read(path, find);
        // Destroying these copies when the bundle closes also ends the ones in the sprites.
        for (const Texture& page : atlas->_pages)
            bundle.OnClose([texture = page]() mutable { texture.Destroy(); });
        return atlas;
    };
    return bundle.Once<Atlas>(FileOf(path), make);
}

std::unique_ptr<Atlas> Atlas::Read(std::string_view path, const FindFile& findFile)
{
    const JsonNode node = JsonNode::Parse(findFile(FileOf(path))());
    // "Images/Coins" gives "art/Images/". Without a slash, npos plus 1 wraps to 0, which leaves
    // "art/".
    const std::string folder = "art/" + std::string(path.substr(0, path.rfind('/') + 1));

    auto atlas = std::make_unique<Atlas>();
    atlas->_path = path;
    for (const JsonNode& page : node["pages"].Items())
        atlas->_pages.push_back(ReadPage(page, folder, findFile));
    for (const JsonNode& sprite : node["sprites"].Items())
    {
        // A number out of range throws, and so does a negative one, which the cast makes huge.
        const Texture& page = atlas->_pages.at(static_cast<size_t>(sprite["page"].Int()));
        atlas->_sprites.push_back(ReadSprite(sprite, page));
    }
    return atlas;
}

Texture Atlas::ReadPage(const JsonNode& node, const std::string& folder, const FindFile& findFile)
{
    const int width = node["width"].Int();
    const int height = node["height"].Int();
    if (!Image::IsSound(width, height))
        throw std::runtime_error("an atlas has a page without a sound size");
    Texture page(width, height);
    Texture::Data& data = *page._data;
    for (const JsonNode& tile : node["tiles"].Items())
    {
        const Vec2 corner{tile["x"].Float(), tile["y"].Float()};
        const Texture part = ReadPage(tile["page"], folder, findFile);
        CheckPlace({corner.x, corner.y, part.Size().x, part.Size().y}, page);
        data.tiles.push_back({ToRect(tile["drawn"]), corner, part});
    }
    if (!data.tiles.empty())
    {
        // The tiles are copied: if the page itself were captured, its data would keep itself
        // alive.
        data.source = [=, tiles = data.tiles] { return Texture::Data::Join(tiles, width, height); };
        return page;
    }
    const std::string file = folder + node["file"].Text();
    data.isOpaque = node["opaque"].Bool();
    data.source = [=]() -> Texture::Data::Unpacking
    {
        // The file is found while this function is made, and read when it is called. It refers to
        // neither the page nor the atlas, so it can outlast both.
        return [=, read = findFile(file)](const Texture::Data::TakeBand& take)
        { UnpackBands(file, read(), width, height, take); };
    };
    return page;
}

Sprite Atlas::Find(std::string_view name) const
{
    // If two sprites have the same name, the first in the file wins.
    const auto found = std::ranges::find_if(_sprites, [name](const Sprite& sprite)
                                            { return EqualsNoCase(sprite.Name(), name); });
    return found == _sprites.end() ? Sprite() : *found;
}

Task<> Atlas::Preload() const
{
    return PreloadInTurn(_pages);
}

Task<> Atlas::Preload(std::string path)
{
    if (const Atlas* atlas = Load(path))
        co_await atlas->Preload();
    else
        Log::Error("There is no atlas " + path);
}

void Atlas::Unload() const
{
    std::ranges::for_each(_pages, &Texture::Unload);
}

int64_t Atlas::BytesOnDevice() const
{
    int64_t bytes = 0;
    for (const Texture& page : _pages)
        bytes += page.BytesOnDevice();
    return bytes;
}
}
