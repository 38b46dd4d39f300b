/*
 * Tells for one cell which of its eight neighbours belong to the same way, by searching the way
 * for each neighbour's index.
 */
#include "puzzle/view/background/PaintTileShapePainter.h"

#include "puzzle/model/state/IGDataCoordinate.h"

#include <algorithm>

namespace game
{
StaticWayShapeResult PaintTileShapePainter::DrawStaticWay(int index, std::span<const int> way)
{
    const auto joins = [&](uint32_t direction)
    {
        // The cell itself isn't looked up, so it needn't be in the way. An empty way joins
        // nothing.
        const int neighbour = IGData::Coordinate::GetIndexByDirRange(index, 1, direction);
        return std::ranges::find(way, neighbour) != way.end();
    };
    return {.type = 1,
            .leftTop = joins(EDirection::TOP_LEFT),
            .rightTop = joins(EDirection::TOP_RIGHT),
            .leftBottom = joins(EDirection::BOTTOM_LEFT),
            .rightBottom = joins(EDirection::BOTTOM_RIGHT),
            .top = joins(EDirection::TOP),
            .bottom = joins(EDirection::BOTTOM),
            .left = joins(EDirection::LEFT),
            .right = joins(EDirection::RIGHT)};
}
}
