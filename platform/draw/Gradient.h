#pragma once

#include "platform/draw/Color.h"
#include "platform/draw/Rect.h"

#include <vector>

namespace platform
{
// Colours along a way from 0 to 1; beyond the outer keys their colour goes on.
struct Gradient
{
    struct Key
    {
        float at;
        Color color;
        bool operator==(const Key&) const = default;
    };

    std::vector<Key> keys;   // Ordered by their place.
    bool horizontal = false; // If false, it runs from top to bottom.
    float offset = 0;        // Slides the colours along.

    bool IsEmpty() const { return keys.empty(); }
    Color At(float share) const;
    // The colour at a point if the gradient is laid over the area.
    Color At(Vec2 point, const Rect& area) const;
    bool operator==(const Gradient&) const = default;
};
// Colours at even distances: "white,#ffcc44".
bool FromText(std::string_view text, Gradient& gradient);
}
