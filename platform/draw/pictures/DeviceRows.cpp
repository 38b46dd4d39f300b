/*
 * Turns rows of RGBA pixels into the bytes that Upload later hands to SDL. The constructor does
 * the conversion without touching the device: rows with alpha are multiplied by it, opaque ones
 * are split into three planes in one buffer, brightness, blue and red. Upload works out where the
 * planes lie from the same width and height, so the two must change together.
 */
#include "platform/draw/pictures/DeviceRows.h"

#include <SDL.h>

#include <algorithm>

namespace platform
{
namespace
{
// The device blends colours that are multiplied by alpha: smooth edges stay free of dark rims, and
// normal and additive pictures share a batch.
std::vector<uint8_t> Multiplied(std::vector<uint8_t> pixels)
{
    uint8_t* end = pixels.data() + pixels.size();
    for (uint8_t* pixel = pixels.data(); pixel != end; pixel += 4)
    {
        if (pixel[3] == SDL_ALPHA_OPAQUE)
            continue;
        // Divides by 255 with rounding, but without a division: 200 at alpha 128 gives 6611968 >>
        // 16, which is 100.
        for (int i = 0; i < 3; ++i)
            pixel[i] = static_cast<uint8_t>((pixel[i] * pixel[3] * 257 + 32768) >> 16);
    }
    return pixels;
}

// Rounds up, so that an odd last column or row has a colour too: 5 pixels need 3.
int Half(int pixels)
{
    return (pixels + 1) / 2;
}

// The weights are those of JPEG pictures, in parts of 65536.
constexpr int PART_BITS = 16;
constexpr int ROUND = 1 << (PART_BITS - 1);

void TakeBrightness(const Image& image, uint8_t* out)
{
    const uint8_t* end = image.pixels.data() + image.pixels.size();
    // The weights add up to 65536, so white stays 255.
    for (const uint8_t* pixel = image.pixels.data(); pixel != end; pixel += 4)
        *out++ = static_cast<uint8_t>((19595 * pixel[0] + 38470 * pixel[1] + 7471 * pixel[2] + ROUND) >>
                                      PART_BITS);
}

// Each colour is that of a square of four pixels.
void TakeColours(const Image& image, uint8_t* blue, uint8_t* red)
{
    constexpr int FOUR_BITS = PART_BITS + 2;
    // A sum of four pixels needs two bits more. The weights of blue, like those of red, add up to
    // 0, so gray lands on 128. Pure blue would come to 256, hence the limit above; the least is 1.
    constexpr int MIDDLE = (128 << FOUR_BITS) + (1 << (FOUR_BITS - 1));
    const auto toByte = [](int parts)
    { return static_cast<uint8_t>(std::min((parts + MIDDLE) >> FOUR_BITS, 255)); };
    for (int y = 0; y < image.height; y += 2)
    {
        const uint8_t* above = image.At(0, y);
        // At an odd edge the last row or column counts twice, so that a sum still has four pixels.
        const uint8_t* below = image.At(0, std::min(y + 1, image.height - 1));
        for (int x = 0; x < image.width; x += 2)
        {
            const int left = x * 4;
            const int right = std::min(x + 1, image.width - 1) * 4;
            const auto sum = [&](int i)
            { return above[left + i] + above[right + i] + below[left + i] + below[right + i]; };
            const int r = sum(0);
            const int g = sum(1);
            const int b = sum(2);
            *blue++ = toByte(-11059 * r - 21709 * g + 32768 * b);
            *red++ = toByte(32768 * r - 27439 * g - 5329 * b);
        }
    }
}
}

DeviceRows::DeviceRows(int top, Image rows, bool isOpaque)
    : _top(top), _width(rows.width), _height(rows.height), _isOpaque(isOpaque)
{
    if (!isOpaque)
    {
        _bytes = Multiplied(std::move(rows.pixels));
        return;
    }
    const size_t pixels = rows.pixels.size() / 4;
    // For example, 5 by 3 pixels take 15 bytes of brightness and twice 3 * 2 of colour, 27 in all.
    const size_t colours = static_cast<size_t>(Half(_width)) * Half(_height);
    _bytes.resize(pixels + 2 * colours);
    TakeBrightness(rows, _bytes.data());
    TakeColours(rows, _bytes.data() + pixels, _bytes.data() + pixels + colours);
}

void DeviceRows::Upload(SDL_Texture* texture, int left) const
{
    const SDL_Rect area{left, _top, _width, _height};
    if (!_isOpaque)
    {
        SDL_UpdateTexture(texture, &area, _bytes.data(), _width * 4);
        return;
    }
    const uint8_t* blue = _bytes.data() + static_cast<size_t>(_width) * _height;
    const uint8_t* red = blue + static_cast<size_t>(Half(_width)) * Half(_height);
    SDL_UpdateYUVTexture(texture, &area, _bytes.data(), _width, blue, Half(_width), red, Half(_width));
}
}
