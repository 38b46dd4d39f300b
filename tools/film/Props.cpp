/*
 * Renders beforehand the sprites that a film's scenes name, so that Get finds them. The
 * constructor hands the names in the slots of each figure and in the tracks of each clip to
 * Require. Require looks for the drawings that mention a name, and PropOf turns every sprite of
 * such a drawing into a Prop with its picture in three sizes.
 */
#include "Props.h"

#include "platform/data/Files.h"

namespace film
{
namespace
{
constexpr int SIZES = 3;

Pixels Multiplied(const art::Picture& picture)
{
    Pixels pixels{picture.width, picture.height, {}};
    for (size_t at = 0; at < picture.pixels.size(); at += 4)
    {
        const uint32_t alpha = picture.pixels[at + 3];
        // Adding 127 rounds to the nearest: 101 under alpha 128 gives 13055 / 255 = 51, where
        // plain division gives 50.
        const auto part = [&](size_t channel) { return (picture.pixels[at + channel] * alpha + 127) / 255; };
        pixels.values.push_back(alpha << 24 | part(0) << 16 | part(1) << 8 | part(2));
    }
    return pixels;
}

Pixels Halved(const Pixels& whole)
{
    Pixels half{(whole.width + 1) / 2, (whole.height + 1) / 2, {}};
    // Past an odd edge the last row or column counts twice: 5 pixels become 3, the third from
    // column 4 alone.
    const auto at = [&](int x, int y)
    { return whole.values[std::min(y, whole.height - 1) * whole.width + std::min(x, whole.width - 1)]; };
    for (int y = 0; y < whole.height; y += 2)
    {
        for (int x = 0; x < whole.width; x += 2)
        {
            uint32_t mean = 0;
            for (int shift = 0; shift < 32; shift += 8)
            {
                // Starts at 2 to round: 255, 255, 0 and 0 give 512 / 4 = 128.
                uint32_t sum = 2;
                for (const uint32_t value : {at(x, y), at(x + 1, y), at(x, y + 1), at(x + 1, y + 1)})
                    sum += value >> shift & 0xff;
                mean |= sum / 4 << shift;
            }
            half.values.push_back(mean);
        }
    }
    return half;
}

Props::Prop PropOf(const art::Sprite& sprite)
{
    // The pivot is a fraction of the whole sprite. A picture 12 pixels high at scale 2, with
    // offsetY 2, pivotY 0.5 and height 10, has its top at 2 - 5 + 6 = 3.
    Props::Prop prop{.left = sprite.offsetX - sprite.pivotX * sprite.width,
                     .top = sprite.offsetY - sprite.pivotY * sprite.height +
                            sprite.picture.height / sprite.scale,
                     .scale = sprite.scale,
                     .sizes = {Multiplied(sprite.picture)}};
    while (prop.sizes.size() < SIZES)
        prop.sizes.push_back(Halved(prop.sizes.back()));
    return prop;
}
}

Props::Props(const Script& script, std::filesystem::path folder, std::filesystem::path atlases)
    : _folder(std::move(folder)), _atlases(std::move(atlases))
{
    for (const Script::Scene& scene : script.scenes)
    {
        for (const platform::SkeletonData::Slot& slot : scene.figure->Slots())
            Require(slot.sprite);
        for (const platform::ClipTrack& track : scene.clip->tracks)
            for (const std::string& name : track.names)
                Require(name);
    }
}

// Only drawings that mention the name are rendered: an atlas may be large.
void Props::Require(const std::string& path)
{
    if (path.empty() || _props.contains(path))
        return;
    // "Effects/star" gives "Effects/". Without a slash rfind gives npos, which plus 1 is 0, so the
    // atlas is empty and the film's own folder is searched.
    const std::string atlas = path.substr(0, path.rfind('/') + 1);
    // The closing quote keeps star from matching starfish.
    const std::string mention = "id=\"" + path.substr(atlas.size()) + '"';
    const std::filesystem::path folder = atlas.empty() ? _folder : _atlases / atlas;
    for (const std::string& name : platform::Files::List(folder))
    {
        const std::filesystem::path file = folder / name;
        if (file.extension() != ".svg" ||
            platform::Files::ReadExisting(file).find(mention) == std::string::npos)
            continue;
        // A drawing read before has its sprites in _props already.
        if (!_drawings.insert(file).second)
            continue;
        for (const art::Sprite& sprite : art::ReadDrawing(file))
            _props.emplace(atlas + sprite.name, PropOf(sprite));
    }
    if (!_props.contains(path))
        throw std::runtime_error("there is no sprite " + path + " in " + folder.string());
}
}
