// compose_portraits <folder> <parts.svg>
// Writes a profile picture for every way of putting the parts together: see tools/README.md.

#include "tools/art/Atlas.h"

#include <cmath>
#include <cstdio>
#include <exception>
#include <stdexcept>

namespace
{
// The parts of which a portrait shows exactly one.
struct Layer
{
    std::string name;
    std::vector<art::Sprite> parts;
};

std::vector<Layer> ReadLayers(const std::filesystem::path& file)
{
    std::vector<Layer> layers;
    for (art::Sprite& part : art::ReadDrawing(file))
    {
        // For hair_long this is hair. A name without an underscore is taken whole.
        const std::string name = part.name.substr(0, part.name.find('_'));
        // Looks only at the last layer, so parts of one layer have to stand together in the
        // drawing; a name that comes back later starts another layer. The drawing's order is also
        // the order in which they are laid over each other.
        if (layers.empty() || layers.back().name != name)
            layers.push_back({name, {}});
        layers.back().parts.push_back(std::move(part));
    }
    if (layers.empty())
        throw std::runtime_error(file.string() + " has no parts");
    return layers;
}

// The portrait is opaque, and stays so.
void LayOver(art::Picture& portrait, const art::Sprite& part)
{
    const art::Picture& picture = part.picture;
    const int left = int(std::lround(part.offsetX * part.scale));
    // The offset counts up from the bottom edge and rows count down from the top: in a portrait
    // 200 high, a picture 50 high with an offset of 30 pixels starts at row 120.
    const int top = portrait.height - picture.height - int(std::lround(part.offsetY * part.scale));
    if (top < 0 || left + picture.width > portrait.width)
        throw std::runtime_error(part.name + " is larger than the ground");
    for (int y = 0; y < picture.height; ++y)
    {
        for (int x = 0; x < picture.width; ++x)
        {
            const uint8_t* over = picture.At(x, y);
            uint8_t* under = portrait.At(left + x, top + y);
            // The two weights add up to 255, so the result fits a byte: 200 with an alpha of 51
            // over 100 gives (200 * 51 + 100 * 204) / 255 = 120.
            for (int channel = 0; channel < 3; ++channel)
                under[channel] = uint8_t((over[channel] * over[3] + under[channel] * (255 - over[3])) / 255);
        }
    }
}

// Each choice shifts those after it, so that neighbouring numbers look nothing alike.
art::Picture Compose(const std::vector<Layer>& layers, size_t index)
{
    art::Picture portrait;
    size_t shift = 0;
    for (const Layer& layer : layers)
    {
        const size_t count = layer.parts.size();
        // The index is read like a number with one digit for each layer, the first layer's being
        // the lowest. With layers of 2 and 3 parts, index 3 takes part 1 of the first, which
        // leaves index 1 and shift 1, and so part 2 of the second. The shift depends on earlier
        // digits only, so no two indices choose the same parts.
        const art::Sprite& part = layer.parts[(index + shift) % count];
        // The first layer is the ground: it is copied whole and sets the size that the others must
        // fit.
        if (portrait.pixels.empty())
            portrait = part.picture;
        else
            LayOver(portrait, part);
        shift = 2 * shift + index % count;
        index /= count;
    }
    return portrait;
}

void Write(const art::Picture& portrait, const std::filesystem::path& folder, size_t number)
{
    char name[64];
    std::snprintf(name, sizeof name, "random_profile_%03zu.png", number);
    art::WritePicture(portrait, folder / name);
}
}

int main(int count, char** arguments)
try
{
    if (count != 3)
    {
        std::fputs("usage: compose_portraits <folder> <parts.svg>\n", stderr);
        return 2;
    }
    const std::vector<Layer> layers = ReadLayers(arguments[2]);
    // Layers of 2, 3 and 4 parts make 24 portraits. The indices 0 to 23 go through each
    // combination once, and the files are numbered from 001 to 024.
    size_t portraits = 1;
    for (const Layer& layer : layers)
        portraits *= layer.parts.size();
    std::filesystem::create_directories(arguments[1]);
    for (size_t index = 0; index < portraits; ++index)
        Write(Compose(layers, index), arguments[1], index + 1);
}
catch (const std::exception& error)
{
    std::fprintf(stderr, "compose_portraits: %s\n", error.what());
    return 1;
}
