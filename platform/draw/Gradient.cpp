/*
 * Finds the two keys around a share and mixes their colours; the version for a point first turns
 * its place in the area into a share.
 */
#include "platform/draw/Gradient.h"

#include "platform/scene/Vec.h"

namespace platform
{
Color Gradient::At(float share) const
{
    if (keys.empty())
        return {};
    // Searching for a key strictly beyond the share keeps the divisor below above 0, even if two
    // keys share a place.
    const auto after = std::ranges::find_if(keys, [share](const Key& key) { return key.at > share; });
    if (after == keys.begin())
        return keys.front().color;
    if (after == keys.end())
        return keys.back().color;
    const Key& before = *std::prev(after);
    return Lerp(before.color, after->color, (share - before.at) / (after->at - before.at));
}

Color Gradient::At(Vec2 point, const Rect& area) const
{
    // Vertically the share grows downwards from the top, so the top edge gives 0.
    const float share = horizontal ? (point.x - area.x) / area.width : (area.Top() - point.y) / area.height;
    return At(share - offset);
}
}
