#include "platform/draw/Gradient.h"

#include "platform/scene/Vec.h"

namespace platform
{
Color Gradient::At(float share) const
{
    if (keys.empty())
        return {};
    const auto after = std::ranges::find_if(keys, [share](const Key& key) { return key.at > share; });
    if (after == keys.begin())
        return keys.front().color;
    if (after == keys.end())
        return keys.back().color;
    const Key& before = *std::prev(after);
    return Lerp(before.color, after->color, (share - before.at) / (after->at - before.at));
}
}
