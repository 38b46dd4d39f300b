#pragma once

#include <span>

namespace game
{
// How a painted cell joins its neighbours: which of them belong to the same way.
struct StaticWayShapeResult
{
    int type = 0; // Below 1 no border is drawn.
    float rotation = 0;
    bool leftTop = false;
    bool rightTop = false;
    bool leftBottom = false;
    bool rightBottom = false;
    bool top = false;
    bool bottom = false;
    bool left = false;
    bool right = false;

    bool operator==(const StaticWayShapeResult&) const = default;
};

struct PaintTileShapePainter
{
    // `way` holds the cells of the way.
    static StaticWayShapeResult DrawStaticWay(int index, std::span<const int> way);
};
}
