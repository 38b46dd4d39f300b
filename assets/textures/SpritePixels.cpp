/*
 * Rebuilds a sprite's whole frame as an image by cutting its area out of the texture and writing
 * that part into a new canvas. A finished image is put in a list and found there at the next
 * request.
 */
#include "assets/textures/SpritePixels.h"

#include "platform/scene/Global.h"

#include <list>

namespace game
{
using namespace platform;

namespace
{
int Whole(float pixels)
{
    return static_cast<int>(std::lround(pixels));
}

Image Read(const SpriteData& sprite)
{
    const Rect& area = sprite.area;
    const Image part =
        sprite.texture.Read().Part(Whole(area.x), Whole(area.y), Whole(area.width), Whole(area.height));
    if (part.IsEmpty())
        return {};
    // An area 50 pixels wide for a picture 25 units wide gives 2, so a size of 40 becomes 80
    // pixels.
    const float pixelsPerUnit = area.width / sprite.picture.width;
    Texture frame(Image(Whole(sprite.size.x * pixelsPerUnit), Whole(sprite.size.y * pixelsPerUnit)));
    frame.Write(Whole(sprite.picture.x * pixelsPerUnit),
                Whole((sprite.size.y - sprite.picture.Top()) * pixelsPerUnit), part);
    return frame.Read();
}
}

const Image& PixelsOf(const Sprite& sprite)
{
    using Known = std::pair<Sprite, Image>;
    // A list, because references already handed out must survive later additions.
    static Global<std::list<Known>> known;
    const auto found = std::ranges::find(*known, sprite, &Known::first);
    return found != known->end() ? found->second : known->emplace_back(sprite, Read(sprite.Data())).second;
}
}
