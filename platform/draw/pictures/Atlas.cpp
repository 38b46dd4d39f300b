#include "platform/draw/pictures/Atlas.h"

#include "platform/bundle/BundleFiles.h"
#include "platform/data/JsonNode.h"
#include "platform/data/Paths.h"
#include "platform/data/Text.h"
#include "platform/draw/pictures/Image.h"
#include "platform/draw/pictures/TextureData.h"
#include "platform/time/Background.h"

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

Image UnpackPage(const std::string& path, std::string_view packed, int width, int height)
{
    Image image(width, height);
    const size_t size =
        ZSTD_decompress(image.pixels.data(), image.pixels.size(), packed.data(), packed.size());
    if (ZSTD_isError(size) || size != image.pixels.size())
        throw std::runtime_error("damaged atlas page " + path);
    return image;
}

// Fresh memory for a whole page costs more time than unpacking it. For the same reason the stream
// and its buffers are kept.
template <class TakeRows>
void UnpackBands(const std::string& path, std::string_view packed, int width, int height,
                 const TakeRows& take)
{
    thread_local const std::unique_ptr<ZSTD_DStream, decltype(&ZSTD_freeDStream)> stream(ZSTD_createDStream(),
                                                                                         ZSTD_freeDStream);
    ZSTD_initDStream(stream.get());
    ZSTD_inBuffer in{packed.data(), packed.size(), 0};
    for (int top = 0; top < height; top += BAND_ROWS)
    {
        Image band(width, std::min(BAND_ROWS, height - top));
        ZSTD_outBuffer out{band.pixels.data(), band.pixels.size(), 0};
        if (ZSTD_isError(ZSTD_decompressStream(stream.get(), &out, &in)) || out.pos != out.size)
            throw std::runtime_error("damaged atlas page " + path);
        take(top, std::move(band));
    }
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
    data.size = ToVec2(node["size"]);
    data.pivot = ToVec2(node["pivot"]);
    const Vec2 offset = ToVec2(node["offset"]);
    const float scale = node["scale"].Float();
    data.picture = {offset.x, offset.y, data.area.width / scale, data.area.height / scale};
    const Rect border = ToRect(node["border"]); // left, bottom, right, top
    data.border = {border.x, border.y, border.width, border.height};
    return Sprite(std::move(data));
}
}

const Atlas* Atlas::Load(std::string_view path)
{
    static std::vector<std::unique_ptr<Atlas>> loaded;
    const auto known = std::ranges::find_if(loaded, [path](const std::unique_ptr<Atlas>& atlas)
                                            { return EqualsNoCase(atlas->_path, path); });
    if (known != loaded.end())
        return known->get();
    if (Paths::FindResource(FileOf(path)))
        return loaded.emplace_back(Read(path, Paths::ReadResource)).get();
    BundleFiles* bundle = BundleFiles::Supplying(FileOf(path));
    return bundle ? Load(*bundle, path).get() : nullptr;
}

std::shared_ptr<const Atlas> Atlas::Load(BundleFiles& bundle, std::string_view path)
{
    const auto make = [&]
    {
        std::unique_ptr<Atlas> atlas =
            Read(path, [&bundle](std::string_view file) { return bundle.Read(file); });
        for (const Page& page : atlas->_pages)
            bundle.OnClose([texture = page.texture]() mutable { texture.Destroy(); });
        return atlas;
    };
    return bundle.Once<Atlas>(FileOf(path), make);
}

std::unique_ptr<Atlas> Atlas::Read(std::string_view path, const ReadFile& readFile)
{
    const JsonNode node = JsonNode::Parse(readFile(FileOf(path)));
    const std::string folder = "art/" + std::string(path.substr(0, path.rfind('/') + 1));

    auto atlas = std::make_unique<Atlas>();
    atlas->_path = path;
    atlas->_readFile = readFile;
    for (const JsonNode& page : node["pages"].Items())
    {
        const std::string file = folder + page["file"].Text();
        const int width = page["width"].Int();
        const int height = page["height"].Int();
        const Texture texture(width, height, [=] { return UnpackPage(file, readFile(file), width, height); });
        texture._data->sourceInBands = [=](const Texture::Data::TakeRows& take)
        { UnpackBands(file, readFile(file), width, height, take); };
        atlas->_pages.push_back({texture, file});
    }
    for (const JsonNode& sprite : node["sprites"].Items())
    {
        const Page& page = atlas->_pages.at(static_cast<size_t>(sprite["page"].Int()));
        atlas->_sprites.push_back(ReadSprite(sprite, page.texture));
    }
    return atlas;
}

Sprite Atlas::Find(std::string_view name) const
{
    const auto found = std::ranges::find_if(_sprites, [name](const Sprite& sprite)
                                            { return EqualsNoCase(sprite.Name(), name); });
    return found == _sprites.end() ? Sprite() : *found;
}

Task<> Atlas::Preload() const
{
    return Preload(_pages, _readFile);
}

// The file is read on this thread, for its bundle may close at any time.
Task<> Atlas::Preload(std::vector<Page> pages, ReadFile readFile)
{
    for (const Page& page : pages)
    {
        Texture::Data& data = *page.texture._data;
        if (!data.IsDue())
            continue;
        auto unpack = [file = page.file, packed = readFile(page.file), width = data.width,
                       height = data.height] { return Multiplied(UnpackPage(file, packed, width, height)); };
        const Image image = co_await Background::Run(std::move(unpack));
        if (data.IsDue() && data.EnterDevice())
            data.Upload(0, 0, image);
    }
}

void Atlas::Unload() const
{
    for (const Page& page : _pages)
        page.texture._data->LeaveDevice();
}

int64_t Atlas::BytesOnDevice() const
{
    int64_t bytes = 0;
    for (const Page& page : _pages)
    {
        if (const Texture::Data& data = *page.texture._data; data.IsOnDevice())
            bytes += int64_t{data.width} * data.height * 4;
    }
    return bytes;
}
}
