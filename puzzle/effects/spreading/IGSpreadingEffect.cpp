/*
 * Finds a cell for a sub-type, flies a piece there and asks the rules to put the sub-type on the
 * block. The list of used cells in Mono is shared by all flights and keeps two of them from the
 * same target. The order is Reserve, Co_Fly, Co_Land.
 */
#include "puzzle/effects/spreading/IGSpreadingEffect.h"

#include "puzzle/effects/IGMono.h"
#include "puzzle/effects/flights/IGBezier.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/records/Spawn.h"

namespace game
{
using platform::Routine;
using platform::Seconds;

std::optional<IGSpreadingEffect::Aim> IGSpreadingEffect::Reserve(uint8_t subType)
{
    CellList carrying;
    CellList picked;
    IGIndexFindHelper::GetSubTypeBlockCount(SharedBoard(), subType, carrying, picked,
                                            Mono().SpawnTileObjectUsedList(), 1);
    if (picked.Length() == 0)
        return {};
    // The number of carriers goes along so that the caller can still decide against the flight and
    // release the cell.
    return Aim{.cell = picked[0], .subType = subType, .carriers = carrying.Length()};
}

void IGSpreadingEffect::Release(const Aim& aim)
{
    std::erase(Mono().SpawnTileObjectUsedList(), aim.cell);
}

Routine IGSpreadingEffect::Co_Fly(EffectPiece piece, std::string_view clip, Aim aim)
{
    const float duration = piece.Play(clip).length;
    // An empty piece does not fly, but the duration is waited for all the same.
    if (piece)
        IGBezier::it().PlayBezier3(
            *piece.GetObject(),
            {.Duration = duration, .Start = piece.Position(), .End = CellPosition(aim.cell)});
    co_await Seconds(duration);
    Enqueue(piece);
}

// The cell stays reserved until the rules have seen to it.
Routine IGSpreadingEffect::Co_Land(Aim aim)
{
    EngineExtension::CreateEntityData(SpawnTileObject{.Index = aim.cell,
                                                      .TileObjectAttr = ETileObjectAttr::BLOCK_SUB,
                                                      .TileObjectSubType = aim.subType,
                                                      .TileObjectSubTypeValue = 1});
    // Released in the same frame, the cell could be picked again before the request is carried
    // out.
    co_await platform::NextFrame();
    Release(aim);
}
}
