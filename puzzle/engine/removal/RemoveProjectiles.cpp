// What special blocks and rocket boxes aim at when they are hit.
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/movement/IGSpawnController.h"
#include "puzzle/engine/removal/IGRemoveController.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"

namespace game
{
using Component = TileObjectComponentData;
using Special = EBlockObjectTypeValue::Special;

namespace
{
// Keeps the cell's object for the mirror ball's beam. False when there is nothing to hit.
bool Reserve(Board& board, int index)
{
    // An obstacle takes precedence over a block in the same cell. The block is looked at only when
    // the cell has no obstacle.
    TileObject* object = board.Get<ObstacleObject>(index);
    const bool isObstacle = object != nullptr;
    if (!isObstacle)
        object = board.Get<BlockObject>(index);
    // A block that is being swapped isn't there yet, or no longer.
    if (!object || ETileObjectState::IsDestroyingState(object->State()) ||
        ETileObjectState::IsSwaping(object->State()))
        return false;
    // A block without DAMAGE is refused, but an obstacle without it still counts as a target: its
    // cell is kept busy for the beam while its own state stays as it is.
    const bool canBeHit = object->MainComponent().Has(Component::DAMAGE);
    if (!canBeHit && !isObstacle)
        return false;
    if (canBeHit)
        object->ChangeStateTo(ETileObjectState::WAIT_DESTROYING);
    board.SetTileAsBusy(index, true);
    return true;
}

// Everything, the colour it was swapped with, or the one that most blocks have.
void FindMirrorBallTargets(const IGEngine& engine, const RemoveInfo& info, CellList& cells)
{
    const Board& board = *engine.CreatedBoard();
    if (info.CombineTypeValue == Special::SPECIAL_5L_5L)
    {
        for (int i = 0; i < board.TileCount(); ++i)
        {
            // Empty cells may be in this list too. Reserve drops them later, cell by cell.
            if (IGIndexFindHelper::IsInPlay(i))
                cells.Add(i);
        }
        return;
    }
    if (info.CombineTypeValue == Special::SPECIAL_5L)
    {
        IGIndexFindHelper::GetNormalBlockIndexByType(board, cells, info.DstTypeValue, IGIndexFindHelper::ALL,
                                                     true);
        return;
    }
    FixedArray128<uint8_t> colours(engine.SpawnController()->NormalBlockSpawnValues());
    // The shuffle settles ties, because only a strictly larger count replaces the best one so far.
    // With counts of 7, 9 and 9, whichever colour with 9 comes first in the shuffled order is
    // kept. When no colour has a block, the list stays empty and the ball has no targets.
    colours.RandomShuffle();
    for (const uint8_t colour : colours)
    {
        CellList found;
        IGIndexFindHelper::GetNormalBlockIndexByType(board, found, colour, IGIndexFindHelper::ALL, true);
        if (found.Length() > cells.Length())
            cells = found;
    }
}
}

void IGRemoveController::CheckProjectileComponent(const TileObject& target, const RemoveInfo& info,
                                                  FixedArray<int>& targets)
{
    // An object that survives this hit launches nothing. A destroyable shielded box with type
    // value 2 stays quiet, and only the hit it takes at value 1 sends its projectiles.
    if (!target.MainComponent().Has(Component::PROJECTILE) || CheckShieldComponent(target))
        return;
    Board& board = *CreatedBoard();
    const bool isSpecial =
        target.Attribute() == BlockObject::LAYER && EBlockObjectType::IsSpecial(target.Type());
    CellList cells;
    if (isSpecial && target.TypeValue() == Special::SPECIAL_5L)
    {
        FindMirrorBallTargets(Engine(), info, cells);
        for (const int cell : cells)
        {
            // Only cells that could be reserved become targets, so there may be fewer beams than
            // cells found.
            if (Reserve(board, cell))
                targets.Add(cell);
        }
        return;
    }

    CellList blast;
    // Stays empty for anything but a special block. In a combination, the range of the combined
    // type replaces that of the block itself.
    if (isSpecial)
        IGIndexFindHelper::GetSpecialRemoveRange(
            info.CombineTypeValue ? info.CombineTypeValue : target.TypeValue(), blast, target.Index());
    const int count = IGIndexFindHelper::GetProjectileCount(target.Attribute(), target.Type(),
                                                            target.TypeValue(), info.CombineTypeValue);
    IGIndexFindHelper::GetPriorityOrderIndex(board, cells, count, _projectileUsedList, blast);
    // The chosen cells are marked busy before the caller gets them, so they are already held while
    // the projectiles fly.
    IGIndexFindHelper::SetBusyOnProjectileTarget(board, cells);
    targets.FromArray(cells);
}
}
