/*
 * Compares each cell with its four neighbours and sends one RequestMatchEdgeEffect for each cell
 * that has an open side.
 */
#include "puzzle/engine/search/MatchEdges.h"

#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/store/IGEntityManager.h"

namespace game
{
void ShowMatchEdges(std::span<const int> cells, bool isHint)
{
    for (const int cell : cells)
    {
        RequestMatchEdgeEffect edge{.Index = cell, .IsHint = isHint};
        uint32_t open = EDirection::NONE;
        for (const uint32_t direction : IGIndexFindHelper::WAY_4_DIRECTIONS)
        {
            if (std::ranges::count(cells, IGData::Coordinate::GetWorldIndexByDirection(cell, direction)) > 0)
                continue;
            edge.Directions.push_back(direction);
            open |= direction;
        }
        // True only for exactly two facing sides, as in the middle of a straight run of three. A
        // corner, or the end of a run with its three open sides, gives false.
        edge.Opposite =
            open == (EDirection::TOP | EDirection::BOTTOM) || open == (EDirection::LEFT | EDirection::RIGHT);
        // A cell enclosed on all four sides, like the centre of a plus, has nothing to draw.
        if (open)
            EngineExtension::CreateEntityData(std::move(edge));
    }
}
}
