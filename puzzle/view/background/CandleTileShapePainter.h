#pragma once

#include <span>

namespace game
{
// The piece of table under one candle of a group.
struct StaticTileShapeResult
{
    int type = 0;       // The number in the sprite's name.
    float rotation = 0; // degrees
    bool flipX = false;
    bool flipY = false;

    bool operator==(const StaticTileShapeResult&) const = default;
};

struct CandleTileShapePainter
{
    // `way` holds the cells of the group.
    static StaticTileShapeResult DrawStaticWay(int index, std::span<const int> way);
};
}
