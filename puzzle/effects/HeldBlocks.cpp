/*
 * Moves the scale of each block by a limited step per call towards the size that fits its cell,
 * and keeps no state besides the scale itself.
 */
#include "puzzle/effects/HeldBlocks.h"

#include "puzzle/model/Board.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"

#include <algorithm>

namespace game
{
namespace
{
constexpr float HELD_SIZE = 0.84f;
constexpr float GROWTH = 1.6f; // Added in a second.

bool IsHeld(const Board& board, int cell)
{
    const auto* obstacle = board.Get<ObstacleObject>(cell);
    return obstacle &&
           (EObstacleObjectType::IsJail(obstacle->Type()) || EObstacleObjectType::IsPrison(obstacle->Type()));
}
}

void ResizeHeldBlocks(const Board& board, float deltaTime)
{
    // A frame of 0.02 seconds allows a change of 0.032.
    const float step = GROWTH * deltaTime;
    for (int cell = 0; cell < board.TileCount(); ++cell)
    {
        const auto* block = board.Get<BlockObject>(cell);
        if (!block)
            continue;
        platform::Object& object = block->GetObject();
        const float size = object.Scale().x;
        const float aim = IsHeld(board, cell) ? HELD_SIZE : 1;
        // Clamping the aim to one step around the present size prevents overshooting: from 0.99
        // with a step of 0.032 the block lands on exactly 1.
        if (size != aim)
            object.SetScale(std::clamp(aim, size - step, size + step));
    }
}
}
