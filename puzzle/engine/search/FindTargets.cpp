// Finds where projectiles fly to.
#include "platform/time/Random.h"
#include "puzzle/engine/missions/IGMissionController.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/containers/BitBoard.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/EBoardObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/kinds/ETriggerObjectType.h"
#include "puzzle/model/stage/CellListData.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/view/TileDisplayObject.h"

#include <algorithm>

namespace game
{
using Component = TileObjectComponentData;
using Coordinate = IGData::Coordinate;
using Screen = EConfig::Screen;
using ObjectData = TileObjectMapData::ObjectData;

namespace
{
// The reasons to aim at a cell, the most urgent first.
enum Reason
{
    BOMB,
    LIT_CANDLE,
    MISSION_CAGE,     // A mission obstacle that holds a block.
    MISSION_OBSTACLE, // Any other mission obstacle that can be destroyed.
    MISSION_BLOCK,    // A block that is neither normal nor special, and not bound for a goal.
    ON_MISSION_BOARD, // A block on ice or grass that the mission asks for.
    MISSION_SUB_TYPE, // A block that carries a note or a bubble.
    LASTING_OBSTACLE, // A mission obstacle that stays, or one that gives notes or bubbles.
    BELOW_GOTO_GOAL,  // Makes a block fall towards its goal.
    GOAL_POINT,       // The goal in which it arrives.
    UNPAINTED,
    MISSION_COLOUR,
    NORMAL_BLOCK,
    SPECIAL_BLOCK,
    // Gives the number of buckets and the end of the search in GetPriorityOrderIndex, so it must
    // stay last. A new reason takes its urgency from its place in the list.
    REASON_COUNT
};

bool IsDestroying(const TileObject& object)
{
    return ETileObjectState::IsDestroyingState(object.State());
}

// The cells of each accordion on the screen; the type is the first of them, in the world.
std::vector<BitBoard> FindAccordions()
{
    std::vector<BitBoard> accordions;
    const auto& stage = IGData::StageData();
    if (!stage)
        return accordions;
    for (const auto& group : stage->FindDataAllInView<ObjectGroupIndicesData>())
    {
        BitBoard cells(-1, Screen::COL_COUNT, Screen::ROW_COUNT);
        for (const int cell : group->Indices)
        {
            // Groups list world indices but the bits stand for cells of the screen, so parts
            // outside the screen are dropped. A group with no part on it gives no entry.
            const int onScreen = Coordinate::WorldToScreenIndex(cell);
            if (onScreen < 0)
                continue;
            // Must come before Set, since the board is empty only until its first bit. The type
            // keeps the world index, which AdjustIndexFromCommunityComponent can use as a target
            // directly.
            if (cells.IsEmpty())
                cells.Type = cell;
            cells.Set(onScreen);
        }
        if (!cells.IsEmpty())
            accordions.push_back(cells);
    }
    return accordions;
}

// Sorts the cells of the screen by the reasons to aim at them; a cell may have several.
class TargetBuckets
{
public:
    // Does all the sorting at once, so the buckets show the board as it was at this moment. The
    // open missions and the lowest number box must be known before the loop, because Sort reads
    // both.
    explicit TargetBuckets(const Board& board)
        : _board(board),
          _missions(IGIndexFindHelper::FindOpenTargets()),
          _lowestNumber(IGIndexFindHelper::FindLowestNumberBox(board))
    {
        _buckets.fill(BitBoard(-1, Screen::COL_COUNT, Screen::ROW_COUNT));
        for (int i = 0; i < board.TileCount(); ++i)
        {
            const int onScreen = Coordinate::WorldToScreenIndex(i);
            if (onScreen >= 0 && !std::ranges::binary_search(IGData::SpawnableIndices(), i))
                Sort({i, onScreen, board.Get<BlockObject>(i), board.Get<ObstacleObject>(i),
                      board.Get<BoardObject>(i)});
        }
    }

    const BitBoard& operator[](int reason) const { return _buckets[reason]; }

private:
    // One cell seen through its layers, any of which may be null. `index` is for questions to the
    // board and `onScreen` for bits in the buckets; the two must not be mixed up.
    struct Cell
    {
        int index;
        int onScreen;
        const BlockObject* block;
        const ObstacleObject* obstacle;
        const BoardObject* ground;
    };

    void Put(Reason reason, const Cell& cell) { _buckets[reason].Set(cell.onScreen); }

    // Each layer that is present can veto the cell, so an obstacle that takes no damage also
    // protects the block under it.
    static bool CanBeHit(const Cell& cell)
    {
        const auto& [index, onScreen, block, obstacle, ground] = cell;
        if (block && (!block->MainComponent().Contains(Component::DAMAGE | Component::DESTROY_AT_GOAL) ||
                      IsDestroying(*block) || ETileObjectState::IsSwaping(block->State()) ||
                      EBlockObjectType::IsGhost(block->Type())))
            return false;
        if (obstacle && (!obstacle->MainComponent().Has(Component::DAMAGE) || IsDestroying(*obstacle)))
            return false;
        const auto takesDamage = [](const TileObject& object)
        {
            return object.MainComponent().Has(Component::DAMAGE) ||
                   object.SubComponent().Has(Component::DAMAGE);
        };
        // Ground is no target by itself: it must take damage through its main or sub component,
        // and a block or an obstacle must stand on it.
        return !ground || (takesDamage(*ground) && !IsDestroying(*ground) && (block || obstacle));
    }

    // Bombs and lit candles end the sorting at once and so appear in a single bucket. Other cells
    // go through all missions and may also land among the normal or special blocks, which serve
    // when the missions offer too little.
    void Sort(const Cell& cell)
    {
        const auto& [index, onScreen, block, obstacle, ground] = cell;
        if (!CanBeHit(cell))
            return;
        if (block && EBlockObjectType::IsBomb(block->Type()))
            return Put(BOMB, cell);
        if (obstacle && EObstacleObjectType::IsCandle(obstacle->Type()) &&
            !EObstacleObjectTypeValue::Candle::IsLightOff(obstacle->TypeValue()))
            return Put(LIT_CANDLE, cell);
        // Of boxes with 2, 3 and 5 only those with 2 can be aimed at. The rest are left out of all
        // buckets, even if a mission asks for them.
        if (obstacle && EObstacleObjectType::IsNumberBox(obstacle->Type()) &&
            obstacle->TypeValue() != _lowestNumber)
            return;
        for (const ObjectData& wanted : _missions)
            SortByMission(cell, wanted);
        if (block && EBlockObjectType::IsNormal(block->Type()))
            Put(NORMAL_BLOCK, cell);
        if (block && EBlockObjectType::IsSpecial(block->Type()))
            Put(SPECIAL_BLOCK, cell);
    }

    void SortByMission(const Cell& cell, const ObjectData& wanted)
    {
        // Compares layer and type but not the type value, so a mission for one colour matches
        // normal blocks of each colour. SortMissionBlock tells the colours apart later.
        const auto asksFor = [&](const TileObject* object)
        {
            return object && wanted.Attribute == object->Attribute() && wanted.Type == object->Type() &&
                   wanted.Count > 0;
        };
        const bool asksForBlock = wanted.Attribute == ETileObjectAttr::BLOCK;
        // Stands apart from the chain below: the goal is a trigger and not one of the three
        // layers, so the same cell can also be sorted for what stands on it.
        if (asksForBlock && EBlockObjectType::IsGotoGoal(wanted.Type) && wanted.Count > 0)
        {
            const auto* trigger = _board.Get<TriggerObject>(cell.index);
            if (trigger && ETriggerObjectType::IsGoalPoint(trigger->Type()))
                Put(GOAL_POINT, cell);
        }

        // Only the first layer that the mission asks for counts, with the obstacle before the
        // ground and the ground before the block. The last branch is for obstacles that the
        // mission doesn't name but that stay in place, when it wants something carried on blocks.
        if (asksFor(cell.obstacle))
            SortMissionObstacle(cell);
        else if (asksFor(cell.ground))
            SortMissionBoard(cell);
        else if (asksFor(cell.block))
            SortMissionBlock(cell, wanted);
        else if (asksForBlock && EBlockObjectSubType::IsLocateOnBlock(wanted.SubType) && cell.obstacle &&
                 !cell.obstacle->MainComponent().Has(Component::DESTROYABLE))
            Put(LASTING_OBSTACLE, cell);
    }

    void SortMissionObstacle(const Cell& cell)
    {
        const ObstacleObject& obstacle = *cell.obstacle;
        // Asked first, because a cage that is DESTROYABLE would pass the next test as well and
        // lose its higher rank. A fish bowl that isn't DESTROYABLE is a target only while its type
        // value is OPEN_BOWL.
        if (obstacle.MainComponent().Has(Component::INCLUDE_BLOCK | Component::DESTROYABLE))
            Put(MISSION_CAGE, cell);
        else if (obstacle.MainComponent().Has(Component::DESTROYABLE))
            Put(MISSION_OBSTACLE, cell);
        else if (!EObstacleObjectType::IsFishBowl(obstacle.Type()) || obstacle.TypeValue() == OPEN_BOWL)
            Put(LASTING_OBSTACLE, cell);
    }

    // Paint is wanted only where it is still missing, so a painted cell goes into no bucket here.
    // Other ground needs a destroyable block on it.
    void SortMissionBoard(const Cell& cell)
    {
        if (EBoardObjectType::IsPaint(cell.ground->Type()))
        {
            if (!cell.ground->IsPainted())
                Put(UNPAINTED, cell);
        }
        else if (cell.block && cell.block->MainComponent().Has(Component::DESTROYABLE))
            Put(ON_MISSION_BOARD, cell);
    }

    void SortMissionBlock(const Cell& cell, const ObjectData& wanted)
    {
        const BlockObject& block = *cell.block;
        // A block bound for a goal is not hit itself; the cell under it is, so that it can fall.
        // The order of the branches also matters for a normal block with a note or bubble: it
        // counts as a carrier and not by its colour.
        if (EBlockObjectType::IsGotoGoal(block.Type()))
            PutBelow(cell.index);
        else if (!EBlockObjectType::IsNormal(block.Type()) && !EBlockObjectType::IsSpecial(block.Type()))
            Put(MISSION_BLOCK, cell);
        else if (EBlockObjectSubType::IsLocateOnBlock(block.SubType()))
            Put(MISSION_SUB_TYPE, cell);
        else if (block.TypeValue() == wanted.TypeValue)
            Put(MISSION_COLOUR, cell);
    }

    // Of two goal blocks on top of each other the upper one adds nothing, as the cell below it is
    // taken; the lower one adds the cell under itself. An empty valid tile counts too. That cell
    // is not put through CanBeHit.
    void PutBelow(int index)
    {
        const int below = Coordinate::GetIndexByDirRange(index, 1, EDirection::BOTTOM);
        const auto* block = _board.Get<BlockObject>(below);
        const bool isTaken = block && (EBlockObjectType::IsGotoGoal(block->Type()) || IsDestroying(*block) ||
                                       ETileObjectState::IsSwaping(block->State()));
        if (_board.IsValidTile(below) && !isTaken)
            _buckets[BELOW_GOTO_GOAL].Set(Coordinate::WorldToScreenIndex(below));
    }

    static constexpr uint8_t OPEN_BOWL = 1;

    const Board& _board;
    const std::vector<ObjectData> _missions;
    const uint8_t _lowestNumber;
    std::array<BitBoard, REASON_COUNT> _buckets;
};
}

// Fills `targets` up to `count`, including what is already in it. For a count of 3 with 1 bomb and
// 4 mission obstacles, the bomb comes first and 2 of the obstacles follow by chance. Fewer are
// given if the buckets run out.
void IGIndexFindHelper::GetPriorityOrderIndex(const Board& board, CellList& targets, int count,
                                              std::vector<int>& projectileUsedList,
                                              std::span<const int> excluded)
{
    if (targets.Length() >= count)
        return;
    const TargetBuckets buckets(board);
    const std::vector<BitBoard> accordions = FindAccordions();
    for (int reason = 0; reason < REASON_COUNT && targets.Length() < count; ++reason)
    {
        FixedArray512<int> cells;
        buckets[reason].Value.ForEachBit([&](int cell) { cells.Add(cell); });
        while (cells.Length() > 0 && targets.Length() < count)
        {
            const int place = platform::Random::Range(0, cells.Length());
            int target = Coordinate::ScreenToWorldIndex(cells[place]);
            // Taken out before any test, so each cell is drawn at most once per reason and the
            // loop ends even when all are refused.
            cells.RemoveByIndex(place);
            // Must come before the test for used cells: all parts of an accordion turn into its
            // first cell, and only then does the second part show up as a repeat.
            if (reason == MISSION_OBSTACLE)
                AdjustIndexFromCommunityComponent(target, accordions, board);
            if (std::ranges::count(projectileUsedList, target) + std::ranges::count(excluded, target) > 0)
                continue;
            targets.Add(target);
            // The list outlives this call, so later projectiles avoid the cell. It also stops a
            // cell with several reasons from being chosen twice.
            projectileUsedList.push_back(target);
        }
    }
}

// Reserves what the projectiles will hit. The obstacle is taken before the block, because it is
// what stands in the way.
void IGIndexFindHelper::SetBusyOnProjectileTarget(Board& board, const CellList& targets)
{
    for (const int target : targets)
    {
        TileObject* object = board.Get<ObstacleObject>(target);
        if (!object)
            object = board.Get<BlockObject>(target);
        if (!object || IsDestroying(*object) || !object->MainComponent().Has(Component::DAMAGE))
            continue;
        // This is the state that CheckDamageComponent asks for in a delayed removal, so the object
        // is kept for the projectile until it lands.
        object->ChangeStateTo(ETileObjectState::WAIT_DESTROYING);
        // The parent takes the hit for its whole group.
        const TileObjectSubData* group =
            object->MainComponent().Has(Component::HAS_PARENT_GROUP) ? object->Look().SubData() : nullptr;
        // Each part waits, but only the parent's tile becomes busy. An object without group data
        // counts as its own parent.
        if (!group || group->GroupData.ParentIndex == target)
            board.SetTileAsBusy(target, true);
    }
}

// True means that the target belongs to an accordion, even if it was the first cell already. In
// the other cases `target` stays as it was.
bool IGIndexFindHelper::AdjustIndexFromCommunityComponent(int& target, std::span<const BitBoard> accordions,
                                                          const Board& board)
{
    const auto* obstacle = board.Get<ObstacleObject>(target);
    if (!obstacle || !obstacle->MainComponent().Has(Component::COMMUNITY))
        return false;
    // The accordions store screen cells, so the world index has to be converted before a bit can
    // be tested.
    const int onScreen = Coordinate::WorldToScreenIndex(target);
    const auto accordion =
        std::ranges::find_if(accordions, [&](const BitBoard& cells) { return cells.IsSet(onScreen); });
    if (accordion == accordions.end())
        return false;
    target = accordion->Type;
    return true;
}

// Copies the missions that still have something left to collect, so the result doesn't depend on
// the stage data staying alive. Without a stage or mission targets it is empty.
std::vector<ObjectData> IGIndexFindHelper::FindOpenTargets()
{
    std::vector<ObjectData> open;
    const auto& stage = IGData::StageData();
    if (const TileObjectMapData* targets = stage ? FindMissionTargets(*stage) : nullptr)
        std::ranges::copy_if(targets->Data, std::back_inserter(open), CheckAvaiableMissionObject);
    return open;
}

// Looks at the whole board and not just the screen, so a lower box outside the view keeps the
// visible ones from being aimed at. Without any box it gives UINT8_MAX, which then meets no box to
// compare with.
uint8_t IGIndexFindHelper::FindLowestNumberBox(const Board& board)
{
    uint8_t lowest = UINT8_MAX;
    for (int i = 0; i < board.TileCount(); ++i)
    {
        const auto* obstacle = board.Get<ObstacleObject>(i);
        if (obstacle && EObstacleObjectType::IsNumberBox(obstacle->Type()))
            lowest = std::min(lowest, obstacle->TypeValue());
    }
    return lowest;
}

// What is left to collect is kept under a key made of all five fields, so two missions that differ
// only in colour or sub type are open or closed independently. Entries for NONE and CHARACTER are
// never open, whatever is stored for them.
bool IGIndexFindHelper::CheckAvaiableMissionObject(const ObjectData& object)
{
    if (object.Attribute == ETileObjectAttr::NONE || object.Attribute == ETileObjectAttr::CHARACTER)
        return false;
    return IGData::Result::Get(IGMissionController::GetMissionItemSecurityKey(
               object.Attribute, object.Type, object.TypeValue, object.SubType, object.SubTypeValue)) > 0;
}
}
