/*
 * Computes with directions as bit sets and compares two cells by column and row. Both index
 * methods turn world indices into coordinates first, so the result rests on position and not on
 * the difference of the indices.
 */
#include "puzzle/model/IGDirectionManager.h"

#include "puzzle/model/EDirection.h"
#include "puzzle/model/state/IGDataCoordinate.h"

namespace game
{
uint32_t IGDirectionManager::Reverse(uint32_t direction)
{
    // A mixture such as TOP | BOTTOM gives NONE, while CENTER is its own reverse.
    if (!EDirection::IsNamed(direction) || direction == EDirection::CENTER)
        return direction == EDirection::CENTER ? direction : EDirection::NONE;
    // For example TOP_LEFT is 2 | 8 = 10; shifted left it is 20 = 4 | 16, which is BOTTOM_RIGHT.
    const uint32_t down = direction & (EDirection::TOP | EDirection::LEFT);
    const uint32_t up = direction & (EDirection::BOTTOM | EDirection::RIGHT);
    // TOP and BOTTOM, LEFT and RIGHT are neighbouring bits.
    return down << 1 | up >> 1;
}

uint32_t IGDirectionManager::GetDirectionBetweenIndexes(int from, int to)
{
    const Cell a = IGData::Coordinate::WorldIndexToCoord(from);
    const Cell b = IGData::Coordinate::WorldIndexToCoord(to);
    if (a == b)
        return EDirection::RIGHT;
    // Only the sign of each difference counts: from (2, 5) to (4, 1) gives RIGHT | TOP, though the
    // cells share no diagonal.
    uint32_t direction = EDirection::NONE;
    if (a.x != b.x)
        direction |= a.x > b.x ? EDirection::LEFT : EDirection::RIGHT;
    if (a.y != b.y)
        direction |= a.y > b.y ? EDirection::TOP : EDirection::BOTTOM;
    return direction;
}

bool IGDirectionManager::IsNearIndex(int a, int b)
{
    const Cell first = IGData::Coordinate::WorldIndexToCoord(a);
    const Cell second = IGData::Coordinate::WorldIndexToCoord(b);
    // One step along one axis sums to 1; a corner neighbour gives 2 and the same cell 0.
    return std::abs(first.x - second.x) + std::abs(first.y - second.y) == 1;
}

std::string_view IGDirectionManager::ToString(uint32_t direction)
{
    switch (direction)
    {
    case EDirection::CENTER:
        return "center";
    case EDirection::TOP:
        return "top";
    case EDirection::BOTTOM:
        return "bottom";
    case EDirection::LEFT:
        return "left";
    case EDirection::RIGHT:
        return "right";
    case EDirection::TOP_LEFT:
        return "top_left";
    case EDirection::BOTTOM_LEFT:
        return "bottom_left";
    case EDirection::TOP_RIGHT:
        return "top_right";
    case EDirection::BOTTOM_RIGHT:
        return "bottom_right";
    default:
        return "";
    }
}
}
