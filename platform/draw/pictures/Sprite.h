#pragma once

#include "platform/draw/Rect.h"
#include "platform/draw/pictures/Texture.h"

#include <memory>
#include <string>
#include <string_view>

namespace platform
{
// The parts of a nine-slice picture that keep their size when it is stretched, in units.
struct Border
{
    float left = 0;
    float bottom = 0;
    float right = 0;
    float top = 0;
    bool operator==(const Border&) const = default;
};
// One number for all sides, two for the sides and the ends, or left, bottom, right, top.
bool FromText(std::string_view text, Border& border);

// What a sprite is made of. Its native frame may be larger than the picture, whose empty edges
// are cut away in an atlas.
struct SpriteData
{
    std::string name;
    Texture texture;
    Rect area; // Its place on the texture in pixels, y down from the upper left corner.
    Vec2 size; // The size of the frame, in units.
    Vec2 pivot{0.5f, 0.5f};
    Rect picture; // Where the area lies in the frame, in units from its lower left corner.
    Border border;
};

// A named piece of a texture with its native size and pivot. Copies mean the same sprite.
class Sprite
{
public:
    Sprite() = default;
    explicit Sprite(SpriteData data) : _data(std::make_shared<SpriteData>(std::move(data))) {}
    // Takes atlas and name, as "Images/RewardIcon/Coin", else a picture file of its own. The same
    // path gives the same sprite; none, with a warning in the log, if there is neither.
    static Sprite Load(std::string_view path);
    // Logs nothing if there is none: its bundle may not be open.
    static Sprite FindInAtlas(std::string_view path);
    static Sprite Whole(const Texture& texture, Vec2 pivot = {0.5f, 0.5f}, float pixelsPerUnit = 1);
    // The area is in pixels, y down from the texture's upper left corner.
    static Sprite Cut(const Texture& texture, const Rect& area, Vec2 pivot = {0.5f, 0.5f},
                      float pixelsPerUnit = 1);

    explicit operator bool() const { return _data != nullptr; }
    bool operator==(const Sprite& other) const = default;

    const std::string& Name() const { return Data().name; }
    const platform::Texture& Texture() const { return Data().texture; }
    Vec2 Size() const { return Data().size; }
    Vec2 Pivot() const { return Data().pivot; }
    const platform::Border& Border() const { return Data().border; }
    // The native frame around the pivot.
    Rect Frame() const { return {-Size().x * Pivot().x, -Size().y * Pivot().y, Size().x, Size().y}; }
    const SpriteData& Data() const; // Empty data if there is no sprite.

private:
    std::shared_ptr<const SpriteData> _data;
};

// The path for Sprite::Load; empty for none.
bool FromText(std::string_view text, Sprite& sprite);
}
