#pragma once

#include "platform/draw/Color.h"
#include "platform/draw/pictures/Texture.h"

// Given by the interface, not used by the game.
namespace game::TextureExtension
{
struct Pixel
{
    int x = 0;
    int y = 0;
    bool operator==(const Pixel&) const = default;
};

// Pixels are numbered row by row.
int ToIndex(const platform::Texture& texture, Pixel pixel);
Pixel ToPixel(const platform::Texture& texture, int index);

// A new square texture of that colour with the source in its middle; at least as large as the source.
platform::Texture CenterOnSquare(const platform::Texture& source, int side, const platform::Color& color);
}
