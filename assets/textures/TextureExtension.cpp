/*
 * Converts between pixel positions and running indices, and centres a picture on a coloured
 * square.
 */
#include "assets/textures/TextureExtension.h"

#include "platform/draw/pictures/Image.h"

namespace game::TextureExtension
{
using namespace platform;

namespace
{
int Width(const Texture& texture)
{
    // At least 1, since ToPixel divides by it.
    return std::max(static_cast<int>(texture.Size().x), 1);
}
}

int ToIndex(const Texture& texture, Pixel pixel)
{
    // With a width of 4, {1, 2} becomes 9, and ToPixel turns 9 back into {1, 2}.
    return pixel.x + pixel.y * Width(texture);
}

Pixel ToPixel(const Texture& texture, int index)
{
    return {index % Width(texture), index / Width(texture)};
}

Texture CenterOnSquare(const Texture& source, int side, const Color& color)
{
    const Image picture = source.Read();
    side = std::max({side, picture.width, picture.height});
    const std::array fill{Color::ToByte(color.r), Color::ToByte(color.g), Color::ToByte(color.b),
                          Color::ToByte(color.a)};
    Image canvas(side, side);
    for (size_t i = 0; i < canvas.pixels.size(); ++i)
        canvas.pixels[i] = fill[i % fill.size()];

    Texture square(std::move(canvas));
    // An odd remainder goes to the far side: 2 pixels on a side of 5 start at 1 and leave 2 behind
    // them.
    square.Write((side - picture.width) / 2, (side - picture.height) / 2, picture);
    return square;
}
}
