// Picks blocks by their kind.
#include "platform/time/Random.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/ports/TutorialPort.h"

#include <algorithm>

namespace game
{
using Component = TileObjectComponentData;

namespace
{
// Made for the length of one test. The block is a reference and exists in each candidate, while
// the obstacle is null in a cell without one, so tests must check it before use.
struct Candidate
{
    int cell;
    const BlockObject& block;
    const ObstacleObject* obstacle;
};

// The cells whose block qualifies, in the board's order.
template <class Accept>
void Gather(const Board& board, CellList& found, Accept accept)
{
    // Adds to `found` without emptying it, which lets GetNormalBlockIndex gather in two passes.
    // Cells without a block never reach the test.
    for (int i = 0; i < board.TileCount(); ++i)
    {
        const auto* block = board.Get<BlockObject>(i);
        if (block && accept(Candidate{i, *block, board.Get<ObstacleObject>(i)}))
            found.Add(i);
    }
}

// Takes over what was found: all of it, or by chance until there are `count` cells.
void Take(CellList& found, CellList& cells, int count)
{
    // With ALL the order doesn't decide who gets in, so the cells keep the board's order. With a
    // limit they are shuffled first, or the lowest indices would win each time.
    if (count != IGIndexFindHelper::ALL)
        found.RandomShuffle();
    for (const int cell : found)
    {
        // The limit is for `cells` as a whole, including what the caller had put there. With 2
        // cells in it and a count of 5, at most 3 are added.
        if (count != IGIndexFindHelper::ALL && cells.Length() >= count)
            return;
        // A cell that is already in the list is passed over without using up the count.
        if (!cells.Contains(cell))
            cells.Add(cell);
    }
}

// Says nothing of an obstacle over the block; callers add that test where they need it.
bool CanBeHit(const Candidate& it)
{
    return IGIndexFindHelper::IsInPlay(it.cell) && it.block.MainComponent().Has(Component::DAMAGE) &&
           !ETileObjectState::IsDestroyingState(it.block.State()) &&
           !ETileObjectState::IsSwaping(it.block.State());
}
// Accepts a block under an obstacle too. GetNormalBlockIndexByType relies on this, as it judges
// the obstacle by its own rule; the other searches for normal blocks use IsFreeNormal.
bool IsNormal(const Candidate& it)
{
    return EBlockObjectType::IsNormal(it.block.Type()) && CanBeHit(it);
}
bool IsFreeNormal(const Candidate& it)
{
    return !it.obstacle && IsNormal(it);
}
bool CarriesNothing(const Candidate& it)
{
    return it.block.SubType() == EBlockObjectSubType::NONE;
}
}

// Cells where blocks spawn don't count, even on the screen. The binary search needs
// SpawnableIndices in ascending order and would miss cells otherwise.
bool IGIndexFindHelper::IsInPlay(int index)
{
    return IGData::Coordinate::ContainsScreen(index) &&
           !std::ranges::binary_search(IGData::SpawnableIndices(), index);
}

void IGIndexFindHelper::GetNormalBlockIndex(const Board& board, CellList& cells, int count,
                                            bool includeSubType)
{
    CellList found;
    Gather(board, found,
           [&](const Candidate& it) { return (includeSubType || CarriesNothing(it)) && IsFreeNormal(it); });
    // Blocks that carry something are a reserve. For a count of 5 with 3 plain blocks the second
    // pass adds the carriers to the same pool; with 5 plain ones, or with ALL, it doesn't run.
    if (!includeSubType && count != ALL && found.Length() < count)
        Gather(board, found, [](const Candidate& it) { return !CarriesNothing(it) && IsFreeNormal(it); });
    Take(found, cells, count);
}

// The strictest of these searches: the block must also be idle on a tile that isn't busy, and its
// cell must not be in `exceptCells`.
void IGIndexFindHelper::GetNormalIdleBlockIndex(const Board& board, CellList& cells, int count,
                                                std::span<const uint8_t> blockTypes,
                                                std::span<const int> exceptCells)
{
    const TutorialPort& tutorial = TutorialPort::Current();
    const bool isTutorial = tutorial.CurrentTutorialID() == TutorialPort::BOMB_LESSON;
    const std::vector<int> bombCells = isTutorial ? tutorial.TutoBombCells() : std::vector<int>();
    const auto isWanted = [&](const Candidate& it)
    {
        // During the bomb lesson the tutorial's cells replace the filter by type, so `blockTypes`
        // has no effect. The tests for a free and idle block still apply, so a lesson cell can be
        // refused.
        if (isTutorial)
            return std::ranges::count(bombCells, it.cell) > 0;
        // An empty list of types means that any normal block will do.
        return blockTypes.empty() || std::ranges::count(blockTypes, it.block.TypeValue()) > 0;
    };
    CellList found;
    Gather(board, found,
           [&](const Candidate& it)
           {
               return IsFreeNormal(it) && ETileObjectState::IsIdle(it.block.State()) &&
                      !board.IsBusyTile(it.cell) && isWanted(it) &&
                      std::ranges::count(exceptCells, it.cell) == 0;
           });
    Take(found, cells, count);
}

// Differs from the search for normal blocks in the kind alone: a special block under an obstacle
// is left out, and so is one that is swapping or being destroyed.
void IGIndexFindHelper::GetSpecialBlockIndex(const Board& board, CellList& cells, int count)
{
    CellList found;
    Gather(board, found, [](const Candidate& it)
           { return !it.obstacle && EBlockObjectType::IsSpecial(it.block.Type()) && CanBeHit(it); });
    Take(found, cells, count);
}

void IGIndexFindHelper::GetNonNormalSpecialBlockIndex(const Board& board, CellList& cells, uint8_t type,
                                                      int count, bool includeBlockObstacle, bool allArea)
{
    // Either an open cell or, on request, one whose obstacle passes this mask. It is constexpr, so
    // the lambda below can use it like any other constant.
    constexpr uint64_t HOLDS_BLOCKS = Component::SPAWNABLE | Component::INCLUDE_BLOCK;
    CellList found;
    Gather(board, found,
           [&](const Candidate& it)
           {
               const bool isReachable = !it.obstacle || (includeBlockObstacle &&
                                                         it.obstacle->MainComponent().Contains(HOLDS_BLOCKS));
               // Neither the state nor the components of the block are looked at, unlike in the
               // other searches. With `allArea` even cells off the screen and spawning cells
               // count.
               return it.block.Type() == type && isReachable && (allArea || IsInPlay(it.cell));
           });
    Take(found, cells, count);
}

void IGIndexFindHelper::GetNormalBlockIndexByType(const Board& board, CellList& cells, uint8_t typeValue,
                                                  int count, bool includeBlockObstacle)
{
    CellList found;
    Gather(board, found,
           [&](const Candidate& it)
           {
               // With `includeBlockObstacle` a block inside an obstacle counts too, provided that
               // the obstacle doesn't interrupt matches.
               const bool isReachable =
                   !it.obstacle ||
                   (includeBlockObstacle && it.obstacle->MainComponent().Has(Component::INCLUDE_BLOCK) &&
                    !it.obstacle->MainComponent().Has(Component::INTERRUPT_MATCH));
               return it.block.TypeValue() == typeValue && isReachable && IsNormal(it);
           });
    Take(found, cells, count);
}

void IGIndexFindHelper::GetNormalBlockIndexByOtherType(const Board& board, CellList& cells, uint8_t typeValue,
                                                       int count)
{
    CellList found;
    Gather(board, found,
           [&](const Candidate& it) { return it.block.TypeValue() != typeValue && IsFreeNormal(it); });
    Take(found, cells, count);
}

// Does two jobs in one pass: `withSubType` gets all free cells whose block already has the sub
// type, and `picked` gets cells drawn from the rest. `count` limits only `picked`.
void IGIndexFindHelper::GetSubTypeBlockCount(const Board& board, uint8_t subType, CellList& withSubType,
                                             CellList& picked, std::vector<int>& usedList, int count)
{
    CellList normal, special, other;
    for (int i = 0; i < board.TileCount(); ++i)
    {
        if (!IsInPlay(i) || !board.IsValidTile(i) || board.Get<ObstacleObject>(i))
            continue;
        // A valid cell without a block goes to `other`, so it can still be picked, but only after
        // the normal and special blocks have run out.
        const auto* block = board.Get<BlockObject>(i);
        if (!block)
            other.Add(i);
        else if (ETileObjectState::IsDestroyingState(block->State()))
            continue;
        else if (block->SubType() == subType)
            withSubType.Add(i);
        else if (EBlockObjectType::IsNormal(block->Type()))
            normal.Add(i);
        else
            (EBlockObjectType::IsSpecial(block->Type()) ? special : other).Add(i);
    }

    bool isDone = false;
    // One pool is emptied before the next is touched. For a count of 4 with 3 unused normal
    // blocks, all 3 are picked and the fourth comes from the special ones.
    for (CellList* pool : {&normal, &special, &other})
    {
        while (pool->Length() > 0 && !isDone)
        {
            const int place = platform::Random::Range(0, pool->Length());
            const int cell = (*pool)[place];
            // Drawn cells leave the pool whether they are picked or not, so the loop ends even if
            // all of them were used before.
            pool->RemoveByIndex(place);
            if (std::ranges::count(usedList, cell) == 0)
            {
                picked.Add(cell);
                // The caller's list grows with each pick, so a later call with the same list won't
                // choose the same cell again.
                usedList.push_back(cell);
            }
            isDone = picked.Length() >= count;
        }
    }
}
}
