#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

namespace art
{
// Rows from the top, four bytes a pixel: red, green, blue, alpha. Colours are not multiplied by alpha.
struct Picture
{
    int width = 0;
    int height = 0;
    std::vector<uint8_t> pixels;

    uint8_t* At(int x, int y) { return pixels.data() + 4 * (size_t(y) * width + x); }
    const uint8_t* At(int x, int y) const { return pixels.data() + 4 * (size_t(y) * width + x); }
};

struct Border
{
    double left = 0, bottom = 0, right = 0, top = 0;
};

struct Point
{
    double x = 0, y = 0;
};

// One sprite as the atlas index describes it: sizes in units, y up.
struct Sprite
{
    std::string name;
    double scale = 0;
    double width = 0, height = 0;
    double offsetX = 0, offsetY = 0;
    double pivotX = 0, pivotY = 0;
    std::optional<Point> at;
    std::optional<Border> border;
    Picture picture;
    std::string group{}; // Sprites of different groups share no page.
};

// Renders every sprite of an SVG file, trimmed. Throws with the file's name when something is wrong in it.
std::vector<Sprite> ReadDrawing(const std::filesystem::path& file);
}
