#include "platform/draw/pictures/Atlas.h"

#include "platform/bundle/BundleFiles.h"
#include "platform/data/JsonNode.h"
#include "platform/data/Paths.h"
#include "platform/data/Text.h"
#include "platform/draw/pictures/Image.h"
#include "platform/draw/pictures/TextureData.h"

#include <zstd.h>

#include <stdexcept>

namespace platform
{
namespace
{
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

Vec2 ToVec2(const JsonNode& node)
{
    return {node[0].Float(), node[1].Float()};
}

Rect ToRect(const JsonNode& node)
{
    return {node[0].Float(), node[1].Float(), node[2].Float(), node[3].Float()};
}

Sprite ReadSprite(const JsonNode& node, const std::vector<Texture>& pages)
{
    SpriteData data;
    data.name = node["name"].Text();
    data.texture = pages.at(static_cast<size_t>(node["page"].Int()));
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
        for (const Sprite& sprite : atlas->_sprites)
            bundle.OnClose([page = sprite.Texture()]() mutable { page.Destroy(); });
        return atlas;
    };
    return bundle.Once<Atlas>(FileOf(path), make);
}

std::unique_ptr<Atlas> Atlas::Read(std::string_view path, const ReadFile& readFile)
{
    const JsonNode node = JsonNode::Parse(readFile(FileOf(path)));
    const std::string folder = "art/" + std::string(path.substr(0, path.rfind('/') + 1));

    std::vector<Texture> pages;
    for (const JsonNode& page : node["pages"].Items())
    {
        const std::string file = folder + page["file"].Text();
        const int width = page["width"].Int();
        const int height = page["height"].Int();
        pages.push_back(
            Texture(width, height, [=] { return UnpackPage(file, readFile(file), width, height); }));
    }
    auto atlas = std::make_unique<Atlas>();
    atlas->_path = path;
    for (const JsonNode& sprite : node["sprites"].Items())
        atlas->_sprites.push_back(ReadSprite(sprite, pages));
    return atlas;
}

Sprite Atlas::Find(std::string_view name) const
{
    const auto found = std::ranges::find_if(_sprites, [name](const Sprite& sprite)
                                            { return EqualsNoCase(sprite.Name(), name); });
    return found == _sprites.end() ? Sprite() : *found;
}

void Atlas::Preload() const
{
    for (const Sprite& sprite : _sprites)
        sprite.Texture().OnDevice();
}

void Atlas::Unload() const
{
    for (const Sprite& sprite : _sprites)
        sprite.Texture()._data->LeaveDevice();
}
}
