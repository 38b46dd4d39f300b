#pragma once

#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

namespace platform
{
// Pixels in memory: four bytes each (red, green, blue, alpha), rows from the top. Colours are not
// multiplied by alpha.
struct Image
{
    int width = 0;
    int height = 0;
    std::vector<uint8_t> pixels;

    Image() = default;
    Image(int width, int height);

    static constexpr int64_t MOST_PIXELS = 4096 * 4096;
    static constexpr int64_t WEB_PIXELS = 2048 * 1024; // The size of a large screen.
    static constexpr size_t WEB_BYTES = 8 << 20;       // No file of such a picture is larger.
    // Whether a picture may have that size. A few bytes of a file can claim any.
    static bool IsSound(int64_t width, int64_t height);

    // From a PNG or JPEG file's bytes; an empty image if they are neither or damaged. A photo with more
    // pixels is scaled down while it is read, and any other such picture refused, before it takes memory.
    static Image Decode(std::span<const uint8_t> file, int64_t mostPixels = MOST_PIXELS);
    static Image Decode(std::string_view file, int64_t mostPixels = MOST_PIXELS);
    std::vector<uint8_t> EncodePng() const;
    std::vector<uint8_t> EncodeJpeg(int quality) const; // The quality is 1 to 100. Alpha is lost.

    // As much of that area as the image has; `top` counts rows from the top.
    Image Part(int left, int top, int partWidth, int partHeight) const;
    // Copies that picture into this one, as much of it as lies within.
    void Put(int left, int top, const Image& picture);

    bool IsEmpty() const { return pixels.empty(); }
    uint8_t* At(int x, int y) { return pixels.data() + (static_cast<size_t>(y) * width + x) * 4; }
    const uint8_t* At(int x, int y) const { return const_cast<Image*>(this)->At(x, y); }
};
}
