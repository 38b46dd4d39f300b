/*
 * Turns the block on a cell into the requested kind at once and clears the cell's busy mark; a
 * royal change first starts a flash, and the effect lasts as long as that flash.
 */
#include "puzzle/effects/blocks/IGTypeChangeEffect.h"

#include "puzzle/model/Board.h"
#include "puzzle/model/Recover.h"
#include "puzzle/model/records/Change.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
namespace
{
void Change(BlockObject& block, const ChangeInfo& info)
{
    const auto type = static_cast<uint8_t>(info.ChangeType);
    // A subtype survives only a change of value within the same type.
    if (type != block.Type())
        block.ChangeSubTypeTo(TileObject::NONE_TYPE, TileObject::NONE_TYPE_VALUE, ETileDrawType::NONE);
    // Drawing is left to the single Draw below, hence NONE.
    block.ChangeTypeTo(type, static_cast<uint8_t>(info.ChangeTypeValue), ETileDrawType::NONE);
    block.Look().Draw(ETileDrawType::CREATED);
    Recover(block);
}
}

platform::Routine IGTypeChangeEffect::Co_PlayEffect(RequestChangeEffect request)
{
    Board& board = SharedBoard();
    float flash = 0;
    if (request.Info->IsRoyal)
        flash =
            DequeueAt(IGResources::FX_ROYAL_SPECIAL_CREATE, request.Index).Play("FX1_RoyaItemCreate").length;
    if (auto* block = board.Get<BlockObject>(request.Index))
    {
        Change(*block, *request.Info);
        board.SetTileAsBusy(request.Index, false);
    }
    // Zero without a flash; the block has already changed by now.
    co_await platform::Seconds(flash);
}

platform::Routine IGTypeChangeEffect::Co_ChangeNormalTypeEffect(BlockObject&, platform::Signal&)
{
    co_return;
}
}
