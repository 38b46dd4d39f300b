// How removals and changes of type go over the board: all cells at once, or ring by ring.
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/removal/IGRemoveController.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/engine/search/MatchEdges.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/records/Change.h"
#include "puzzle/model/records/Skill.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/model/store/IGIndexBuffer.h"
#include "puzzle/ports/VersusPort.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using Component = TileObjectComponentData;
using Coordinate = IGData::Coordinate;
using platform::Seconds;

namespace
{
constexpr float BUBBLE_TIME = 0.36666667f; // The bubbles of a match have burst by then.

// An empty cell was given free with what stood there. If it is busy, then for somebody else.
bool IsOccupied(const Board& board, int index)
{
    return board.Get<BlockObject>(index) || board.Get<ObstacleObject>(index);
}

// The state and the busy flag work together: CheckDamageComponent refuses an object that is
// already being destroyed, and IsSpared passes over blocks on busy tiles.
void StartDestroying(Board& board, TileObject& object)
{
    object.ChangeStateTo(ETileObjectState::DESTROYING);
    object.Look().Draw(ETileDrawType::IDLE);
    board.SetTileAsBusy(object.Index(), true);
}

// The ring stays empty when all cells go at once and in a versus game, and then no effect is
// requested.
void ShowRing(std::vector<int> cells)
{
    if (!cells.empty())
        EngineExtension::CreateEntityData(RequestRemoveRangeTileEffect{.Indices = std::move(cells)});
}

// A line that sweeps over paint carries it on from there.
bool IsPaintedByLine(const RemoveInfo& info, int index)
{
    // SequenceType is both the pause between two rings in seconds and the mark of a line, so it
    // has to be exactly LINEAR_INTERVAL here. An info that already includes paint needs no special
    // treatment of single cells.
    return !info.IncludePaint && info.SequenceType == IGRemoveController::LINEAR_INTERVAL &&
           std::ranges::find(info.PaintableIndices, index) != info.PaintableIndices.end();
}

// Gives the info of the removal, or one of its own for a cell that the line paints.
std::shared_ptr<RemoveInfo> InfoForCell(const std::shared_ptr<RemoveInfo>& info, int index)
{
    // The walk shares one info among all its cells, so setting IncludePaint on it would let every
    // later cell paint too. A painting cell gets a new record instead, with just the centre and
    // the sequence copied and the other fields at their defaults.
    if (!info->SpecialRemoveRange || !IsPaintedByLine(*info, index))
        return info;
    auto painting = IGEntityManager::MakeRecord<RemoveInfo>();
    painting->CenterIndex = info->CenterIndex;
    painting->SequenceRemove = info->SequenceRemove;
    painting->SequenceType = info->SequenceType;
    painting->IncludePaint = true;
    return painting;
}
}

bool IGRemoveController::CheckSequenceRemoveRange(int index, int center, int range)
{
    return Coordinate::GetDistanceBetweenIndexes(index, center) == range;
}

// The id is taken out of the held lists before the buffer gets it back, so a list that has been
// released is no longer counted as held. Id 0 stands for no list and is not released.
void IGRemoveController::GiveBack(uint32_t listId)
{
    std::erase(_heldLists, listId);
    if (listId)
        IndexBuffer().Release(listId);
}

// Both parameters are taken by value because the routine goes on after its caller has returned;
// references would dangle after the first wait. The lists are held from the start and given back
// as soon as the last ring is done.
platform::Routine IGRemoveController::Co_RequestRemoveEffect(std::shared_ptr<RemoveInfo> info,
                                                             RemoveList list)
{
    Hold(list.IndexBufferId);
    Hold(list.AttributeBufferId);
    Walk walk{.info = info,
              .cells = list.GetIndices(IndexBuffer()),
              .layers = list.GetAttributes(IndexBuffer()),
              .centerIndex = info->CenterIndex,
              .isVersus = IsVersusGame()};
    int handled = 0;
    // Each round removes the cells at distance `range` from the centre, or all of them in round 0
    // without SequenceRemove. The board is asked for again after each wait, since it may be gone
    // by then. With distances 0, 1, 1 and 3, `handled` goes 1, 3, 3, 4: the empty ring 2 still
    // takes its pause, and the walk ends after ring 3.
    for (int range = 0; CreatedBoard(); ++range)
    {
        for (int i = 0; i < walk.cells.Length(); ++i)
        {
            const int cell = walk.cells[i];
            if (info->SequenceRemove && !CheckSequenceRemoveRange(cell, walk.centerIndex, range))
                continue;
            // Counted before the test for the screen. Otherwise a cell outside it would never be
            // counted and the loop would not reach its end.
            ++handled;
            // The layers run parallel to the cells but may be fewer. A missing one becomes 0,
            // which makes FindTarget try the layers in turn.
            if (Coordinate::ContainsScreen(cell))
                RemoveAtCell(walk, cell, i < walk.layers.Length() ? walk.layers[i] : 0);
        }
        ShowRing(std::exchange(walk.ring, {}));
        // Leaves before the wait, so no pause follows the last ring, and a removal of all cells at
        // once doesn't wait here at all.
        if (handled >= walk.cells.Length())
            break;
        co_await Seconds(info->SequenceType);
    }

    // The edges are drawn only after the list has gone back and the bubbles have burst, so the
    // cells are copied while the list is still held.
    const std::vector<int> outlined =
        IsLargeMatch(info->PatternId) ? walk.cells.ToArray() : std::vector<int>();
    GiveBack(list.IndexBufferId);
    GiveBack(list.AttributeBufferId);
    if (info->IncludeBubble)
        co_await Seconds(BUBBLE_TIME);
    ShowMatchEdges(outlined);
    if (info->UseSkill)
        EngineExtension::CreateEntityData(
            FinishedSkillEffect{.SelectIndex = walk.centerIndex, .SelectTypeValue = walk.selectTypeValue});
}

// Walks like Co_RequestRemoveEffect but touches only the block layer, and has no rings to show, no
// paint and no boundaries to check. Each block that can be hit gets its own request, all of them
// sharing one info.
platform::Routine IGRemoveController::Co_RequestChangeEffect(std::shared_ptr<ChangeInfo> info,
                                                             ChangeList list)
{
    Hold(list.IndexBufferId);
    const FixedArray<int> cells = list.GetIndices(IndexBuffer());
    // Ends as the type value of the last block that was changed, and stays -1 if there was none.
    int selectTypeValue = -1;
    int handled = 0;
    for (int range = 0; Board* board = CreatedBoard(); ++range)
    {
        for (const int cell : cells)
        {
            if (info->SequenceRemove && !CheckSequenceRemoveRange(cell, info->CenterIndex, range))
                continue;
            ++handled;
            // Only REMOVE_AVAILABLE promises that a block stands there, as a missing object gives
            // SKIP. The dereference below depends on this test.
            if (CheckRemoveAvailable(BlockObject::LAYER, cell, false) != REMOVE_AVAILABLE)
                continue;
            auto& block = *board->Get<BlockObject>(cell);
            StartDestroying(*board, block);
            selectTypeValue = block.TypeValue();
            EngineExtension::CreateEntityData(RequestChangeEffect{.Index = cell, .Info = info});
        }
        if (handled >= cells.Length())
            break;
        co_await Seconds(info->SequenceType);
    }
    GiveBack(list.IndexBufferId);
    if (info->UseSkill)
        EngineExtension::CreateEntityData(FinishedSkillEffect{.SelectTypeValue = selectTypeValue,
                                                              .ChangeAttribute = info->ChangeAttribute,
                                                              .ChangeType = info->ChangeType,
                                                              .ChangeTypeValue = info->ChangeTypeValue});
}

// ---- One cell

IGRemoveController::Availability IGRemoveController::CheckRemoveAvailable(int layer, int index,
                                                                          bool delayedRemove) const
{
    // BREAK ends the search in this cell, while SKIP lets FindTarget go on to the next layer. A
    // missing board or a cell out of play can't offer anything on another layer either, hence
    // BREAK.
    const Board* board = CreatedBoard();
    if (!board || !IGIndexFindHelper::IsInPlay(index))
        return REMOVE_AVAILABLE_BREAK;
    return CheckDamageComponent(board->GetTileObject(layer, index), delayedRemove);
}

IGRemoveController::Availability IGRemoveController::CheckDamageComponent(const TileObject* object,
                                                                          bool delayedRemove)
{
    if (!object || !object->MainComponent().Contains(Component::DAMAGE | Component::DESTROY_AT_GOAL))
        return REMOVE_AVAILABLE_SKIP;
    const BitFlags state = object->State();
    // An object in a swap is passed over and doesn't close the cell, so a removal may still reach
    // another layer there.
    if (state.Has(ETileObjectState::SWAP_RETURN) || state.Has(ETileObjectState::SWAP_START))
        return REMOVE_AVAILABLE_SKIP;
    // A delayed removal comes for an object that was reserved earlier, as
    // SetBusyOnProjectileTarget does with WAIT_DESTROYING. Any other removal takes whatever is not
    // being destroyed yet.
    const bool isFree = delayedRemove ? state.Has(ETileObjectState::WAIT_DESTROYING)
                                      : !ETileObjectState::IsDestroyingState(state);
    // Each hit on a part of a group counts.
    return isFree || object->MainComponent().Has(Component::HAS_PARENT_GROUP) ? REMOVE_AVAILABLE
                                                                              : REMOVE_AVAILABLE_BREAK;
}

// Gives the first object that can be hit, or null. With layer 0 the order of TILE_ATTRIBUTES
// decides: if an earlier layer holds an object that is already being destroyed, its BREAK ends the
// search and the layers after it are left alone.
TileObject* IGRemoveController::FindTarget(int index, int layer, bool delayedRemove) const
{
    // The array has a name because the span in the loop only points to it; a temporary would be
    // gone before the first round.
    const uint8_t asked[] = {static_cast<uint8_t>(layer)};
    for (const uint8_t tried : layer ? std::span<const uint8_t>(asked) : IGIndexFindHelper::TILE_ATTRIBUTES)
    {
        const Availability availability = CheckRemoveAvailable(tried, index, delayedRemove);
        if (availability == REMOVE_AVAILABLE)
            return CreatedBoard()->GetTileObject(tried, index);
        if (availability == REMOVE_AVAILABLE_BREAK)
            return nullptr;
    }
    return nullptr;
}

// The target is found once and then spared or hit, and the surroundings follow. A spared target
// ends the visit early, so neither paint nor tension comes from its cell.
void IGRemoveController::RemoveAtCell(Walk& walk, int index, int layer)
{
    const RemoveInfo& info = *walk.info;
    // Noted before the target is looked for, so the ring also shows cells that are empty or
    // spared.
    if (info.SequenceRemove && !walk.isVersus)
        walk.ring.push_back(index);

    TileObject* target = FindTarget(index, layer, info.DelayedRemove);
    if (target && IsSpared(walk, *target))
        return;
    // If a delayed removal finds no target although something stands in the cell, the tile is set
    // free, or the reservation would keep it busy.
    if (target)
        Hit(walk, *target);
    else if (info.DelayedRemove && IsOccupied(*CreatedBoard(), index))
        CreatedBoard()->SetTileAsBusy(index, false);

    if (info.SpecialRemoveRange)
    {
        if (!target)
            PaintUnderRange(walk, index);
        // Comes after the hit. For a goal object in a ring removal IsSpared makes this call
        // itself, because the visit returns before it gets here.
        CheckBoundaryObjects(index, walk.cells);
        if (!walk.isVersus)
            CheckTensionSpecialAroundBlocks(walk.cells, index, info.SpecialTypeValue);
    }
    if (info.UseItem)
        CheckTensionAroundBlocks(index);
}

// True means that the visit ends without a hit. This is more than a question: it may check
// boundaries, set the object back to idle and free its tile, so it must be asked just once per
// visit.
bool IGRemoveController::IsSpared(const Walk& walk, TileObject& target)
{
    const RemoveInfo& info = *walk.info;
    const int index = target.Index();
    Board& board = *CreatedBoard();
    // Busy blocks belong to a swap or to another effect, but for those that the removal is about.
    if (target.Attribute() == BlockObject::LAYER && board.IsBusyTile(index) && !info.DelayedRemove &&
        index != walk.centerIndex && index != info.CombineIndex)
        return true;
    if (info.SequenceRemove && target.MainComponent().Has(Component::DESTROY_AT_GOAL))
    {
        CheckBoundaryObjects(index, walk.cells);
        return true;
    }
    // An object without steps goes straight on to Hit. One with steps goes there only when
    // CheckToDestroyByStepTileObject says so, and otherwise outlives this removal.
    if (!CheckDestroyByStepComponent(target) || CheckToDestroyByStepTileObject(target))
        return false;
    // The object was waiting to be destroyed on a busy tile. As it survives, both must be undone,
    // or it would stay locked.
    if (info.DelayedRemove)
    {
        target.ChangeStateTo(ETileObjectState::IDLE);
        board.SetTileAsBusy(index, false);
    }
    return true;
}

void IGRemoveController::Hit(Walk& walk, TileObject& target)
{
    // Set before the test for groups, so a part of a group uses up the first place. At most one
    // request of a walk carries IsFirstIndex, and none does if the walk began with such a part.
    const bool isFirst = !std::exchange(walk.hasHit, true);
    // A part handled with its group gets no state, request or type value from here.
    if (ProcessToHasParentGroupObject(target, walk.info))
        return;
    StartDestroying(*CreatedBoard(), target);
    walk.selectTypeValue = target.TypeValue();

    // Created even if no projectile will fly, so the request carries the id of a list that may be
    // empty. A removal by a skill leaves it empty.
    FixedArray<int> projectileTargets = IndexBuffer().Create();
    if (!walk.info->UseSkill)
        CheckProjectileComponent(target, *walk.info, projectileTargets);
    EngineExtension::CreateEntityData(
        RequestRemoveEffect{.Index = target.Index(),
                            .Attribute = target.Attribute(),
                            .ProjTargetIndexBufferId = projectileTargets.UID(),
                            .IsFirstIndex = isFirst,
                            .RemoveInfo = InfoForCell(walk.info, target.Index())});
}

// If a range meets no object, its paint reaches the ground.
void IGRemoveController::PaintUnderRange(const Walk& walk, int index)
{
    const Board& board = *CreatedBoard();
    const auto* ground = board.Get<BoardObject>(index);
    if (!ground || !FeelsPaint(*ground) || IGIndexFindHelper::IsGroundCovered(board, index))
        return;
    // With IncludePaint the whole range paints. A line paints only its paintable cells and leaves
    // out its centre.
    if (walk.info->IncludePaint || (index != walk.centerIndex && IsPaintedByLine(*walk.info, index)))
        RemoveObject(*ground);
}
}
