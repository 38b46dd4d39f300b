/*
 * Finds sprites in atlases and makes them from textures. Load tries the atlas that the path names,
 * then a picture file, which becomes one sprite as a whole. Sprites are equal when they share one
 * data object, so Load keeps those it makes from files.
 */
#include "platform/draw/pictures/Sprite.h"

#include "platform/device/Log.h"
#include "platform/draw/pictures/Atlas.h"

namespace platform
{
Sprite Sprite::FindInAtlas(std::string_view path)
{
    const size_t slash = path.rfind('/');
    const Atlas* atlas = slash == path.npos ? nullptr : Atlas::Load(path.substr(0, slash));
    return atlas ? atlas->Find(path.substr(slash + 1)) : Sprite();
}

Sprite Sprite::Load(std::string_view path)
{
    if (Sprite sprite = FindInAtlas(path))
        return sprite;

    static std::map<std::string, Sprite> ofFiles;
    const platform::Texture texture = platform::Texture::Load(path);
    if (!texture)
    {
        Log::Warning("no sprite " + std::string(path));
        return {};
    }
    Sprite& sprite = ofFiles[std::string(path)];
    // Fills a new slot, or one whose texture is no longer the one that the path gives. Otherwise
    // the old sprite stays, equal to its earlier copies.
    if (sprite.Texture() != texture)
    {
        SpriteData data = Whole(texture).Data();
        data.name = path.substr(path.rfind('/') + 1);
        sprite = Sprite(std::move(data));
    }
    return sprite;
}

Sprite Sprite::Whole(const platform::Texture& texture, Vec2 pivot, float pixelsPerUnit)
{
    return Cut(texture, {0, 0, texture.Size().x, texture.Size().y}, pivot, pixelsPerUnit);
}

Sprite Sprite::Cut(const platform::Texture& texture, const Rect& area, Vec2 pivot, float pixelsPerUnit)
{
    if (!texture)
        return {};
    SpriteData data;
    data.texture = texture;
    data.area = area;
    // At 2 pixels per unit, 200 by 100 pixels make 100 by 50 units, and the picture fills the
    // whole frame.
    data.size = area.Size() * (1 / pixelsPerUnit);
    data.pivot = pivot;
    data.picture = {0, 0, data.size.x, data.size.y};
    return Sprite(std::move(data));
}

const SpriteData& Sprite::Data() const
{
    static const SpriteData NONE;
    return _data ? *_data : NONE;
}
}
