/*
 * Returns a piece to rest, or a block that is still short of its cell to its movement.
 */
#include "puzzle/model/Recover.h"

#include "puzzle/model/TileObjects.h"
#include "puzzle/model/state/IGDataCoordinate.h"

namespace game
{
void Recover(TileObject& piece)
{
    auto* block = piece.Attribute() == BlockObject::LAYER ? static_cast<BlockObject*>(&piece) : nullptr;
    // This check also acts: a block at or past its cell is put exactly onto it.
    const bool isInTheAir =
        block && !block->CheckMoveComplete(IGData::Coordinate::WorldIndexToPosition(block->Index()));
    piece.ChangeStateTo(isInTheAir ? ETileObjectState::UPDATE_TRANSFORM : ETileObjectState::IDLE);
}
}
