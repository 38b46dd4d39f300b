// draw_pictures <folder> <drawing.svg>...
// Writes each sprite of the drawings as a PNG file of its own: see tools/README.md.

#include "tools/art/Atlas.h"

#include <algorithm>
#include <cctype>
#include <cstdio>
#include <exception>

namespace
{
// Servers tell letter cases apart.
std::string FileNameOf(const art::Sprite& sprite)
{
    std::string name = sprite.name + ".png";
    std::ranges::transform(name, name.begin(), [](unsigned char letter) { return std::tolower(letter); });
    return name;
}
}

int main(int count, char** arguments)
try
{
    if (count < 3)
    {
        std::fputs("usage: draw_pictures <folder> <drawing.svg>...\n", stderr);
        return 2;
    }
    const std::filesystem::path folder = arguments[1];
    std::filesystem::create_directories(folder);
    for (int drawing = 2; drawing < count; ++drawing)
    {
        for (const art::Sprite& sprite : art::ReadDrawing(arguments[drawing]))
            art::WritePicture(sprite.picture, folder / FileNameOf(sprite));
    }
}
catch (const std::exception& error)
{
    std::fprintf(stderr, "draw_pictures: %s\n", error.what());
    return 1;
}
