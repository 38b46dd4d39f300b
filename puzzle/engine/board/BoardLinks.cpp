/*
 * Second pass over a board that already has its pieces: it walks the trigger layer, then the
 * obstacle layer, and hangs the matching stage data on each piece's look. It must run after all
 * cells are filled, because an obstacle's parent may stand at a higher index than the part that
 * refers to it. Pieces without matching data are left as they are.
 */
#include "puzzle/engine/board/BoardLinks.h"

#include "puzzle/model/Board.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/kinds/ETriggerObjectType.h"
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/model/stage/TriggerToData.h"
#include "puzzle/model/stage/ViewData.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
namespace
{
// The warp whose entry or exit stands at the cell.
std::shared_ptr<TriggerFromToData> FindWarp(const ViewData& view, int index)
{
    return view.FindData<TriggerFromToData>([index](const TriggerFromToData& warp)
                                            { return warp.From == index || warp.To == index; });
}

// The parent takes the hits for its whole group. What is told to belong to a stranger stands alone.
bool IsOrphan(const Board& board, const ObstacleObject& part, const TileObjectSubData& data)
{
    // A part that claims a parent is an orphan when the parent's cell holds no obstacle or one of
    // another type. Without HAS_PARENT_GROUP a piece is never an orphan.
    const auto* parent = board.Get<ObstacleObject>(data.GroupData.ParentIndex);
    return part.MainComponent().Has(TileObjectComponentData::HAS_PARENT_GROUP) &&
           !(parent && parent->Type() == part.Type());
}
}

void LinkTileObjects(Board& board, const ViewData& view)
{
    for (TriggerObject* trigger : board.GetTileObjectsListInLayer<TriggerObject>(TriggerObject::LAYER))
    {
        const auto warp =
            ETriggerObjectType::IsWarpPoint(trigger->Type()) ? FindWarp(view, trigger->Index()) : nullptr;
        if (!warp)
            continue;
        // An exit stores From and an entry stores To: for a warp from 3 to 40, the exit gets 3 and
        // the entry gets 40.
        trigger->ExtraId = ETriggerObjectType::IsWarpOut(trigger->Type()) ? warp->From : warp->To;
        trigger->Look().ExtraData = warp;
    }

    const auto subData = view.FindDataAll<TileObjectSubData>();
    for (ObstacleObject* obstacle : board.GetTileObjectsListInLayer<ObstacleObject>(ObstacleObject::LAYER))
    {
        auto own = TileObjectSubData::GetExtraData(subData, obstacle->Index());
        if (own && !IsOrphan(board, *obstacle, *own))
            obstacle->Look().ExtraData = std::move(own);
    }
}
}
