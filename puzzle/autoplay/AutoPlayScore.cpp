/*
 * Adds up what a set of cells is worth when cleared, layer by layer: ground, blocks, obstacles
 * and, for a special block only, the wood between cells. The open targets and the lowest box
 * number are read once in the constructor and shared by the checks. The board itself is read anew
 * on each call, so a caller may swap two blocks for a trial and ask the same object again.
 */
#include "puzzle/autoplay/AutoPlayScore.h"

#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/model/IGDirectionManager.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/EBoardObjectType.h"
#include "puzzle/model/kinds/EBoundaryObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using Component = TileObjectComponentData;

namespace
{
// A negative index means that there is no cell on that side, so a cell at the edge gets fewer than
// four visits.
template <class Visit>
void ForNeighbours(int cell, Visit visit)
{
    for (const uint32_t direction : IGIndexFindHelper::WAY_4_DIRECTIONS)
    {
        const int neighbour = IGData::Coordinate::GetWorldIndexByDirection(cell, direction);
        if (neighbour >= 0)
            visit(neighbour);
    }
}

bool Contains(std::span<const int> cells, int cell)
{
    return std::ranges::find(cells, cell) != cells.end();
}
}

// _board has to stay declared before _lowestNumber, whose initialiser reads it.
AutoPlayScore::AutoPlayScore(const IGEngine& engine)
    : _engine(engine),
      _board(*engine.SharedBoard()),
      _targets(IGIndexFindHelper::FindOpenTargets()),
      _lowestNumber(IGIndexFindHelper::FindLowestNumberBox(_board))
{
}

// The layers are simply added, so one cell can earn points in several of them. `swapped` matters
// to the ground layer alone.
int AutoPlayScore::CalcObjectPriority(const CellList& cells, bool bySpecial,
                                      std::span<const int> swapped) const
{
    return CheckBoardLayer(cells, swapped) + CheckBlockLayer(cells, bySpecial) +
           CheckObstacleLayer(cells, bySpecial) + (bySpecial ? CheckBoundaryLayer(cells) : 0);
}

bool AutoPlayScore::Wants(int layer, uint8_t type) const
{
    return std::ranges::any_of(_targets, [&](const Target& target)
                               { return target.Attribute == layer && target.Type == type; });
}

// The block's type is left open here: a target on any block layer fits if its subtype does.
bool AutoPlayScore::WantsOnBlocks(uint8_t subType) const
{
    return std::ranges::any_of(
        _targets, [&](const Target& target)
        { return ETileObjectAttr::IsBlock(target.Attribute) && target.SubType == subType; });
}

// Paint spreads only from a swap that begins on it.
int AutoPlayScore::CheckBoardLayer(const CellList& cells, std::span<const int> swapped) const
{
    const auto isPainted = [this](int cell)
    {
        const auto* ground = _board.Get<BoardObject>(cell);
        return ground && ground->IsPainted();
    };
    // When paint is asked for and no swapped cell is painted, the whole layer is worth 0, other
    // ground included. An empty `swapped` skips this rule.
    if (!swapped.empty() && Wants(ETileObjectAttr::BOARD, EBoardObjectType::PAINT) &&
        std::ranges::none_of(swapped, isPainted))
        return 0;
    int score = 0;
    for (const int cell : cells)
    {
        const auto* ground = _board.Get<BoardObject>(cell);
        // Painted ground counts even without a block on it; other ground needs one. Ground with a
        // type value of 0 earns nothing. Three cells that qualify give 15.
        if (ground && ground->TypeValue() != 0 &&
            (EBoardObjectType::IsPaint(ground->Type()) || _board.Get<BlockObject>(cell)))
            score += BASE_SCORE;
    }
    return score;
}

int AutoPlayScore::CheckBlockLayer(const CellList& cells, bool bySpecial) const
{
    const bool wantsGoalItems = Wants(ETileObjectAttr::BLOCK, EBlockObjectType::GOTO_GOAL);
    // Shared by all cells of one call, so that two blocks beside the same pudding don't both score
    // for it.
    std::vector<int> puddings; // The puddings that have been counted.
    int score = 0;
    for (const int cell : cells)
    {
        const auto* block = _board.Get<BlockObject>(cell);
        // A match passes over special blocks and those with DAMAGE_ONLY_RANGE. They count only
        // when a special block does the clearing.
        if (!block || (!bySpecial && (block->MainComponent().Has(Component::DAMAGE_ONLY_RANGE) ||
                                      EBlockObjectType::IsSpecial(block->Type()))))
            continue;
        // This comes on top of what the block itself is worth, and for each cell: two cleared
        // cells under one goal item give 10.
        if (wantsGoalItems && HasGoalItemAbove(cell))
            score += BASE_SCORE;
        score += MeasureBlockObject(cell, bySpecial, puddings);
    }
    return score;
}

bool AutoPlayScore::HasGoalItemAbove(int cell) const
{
    CellList above;
    IGData::Coordinate::GetIndicesListByVerticalAndDirection(above, cell, EDirection::TOP);
    return std::ranges::any_of(above,
                               [this](int index)
                               {
                                   const auto* block = _board.Get<BlockObject>(index);
                                   return block && EBlockObjectType::IsGotoGoal(block->Type());
                               });
}

// Gives 0 or BASE_SCORE, however many reasons apply. The cell must hold a block, which
// CheckBlockLayer has made sure of.
int AutoPlayScore::MeasureBlockObject(int cell, bool bySpecial, std::vector<int>& puddings) const
{
    const BlockObject& block = *_board.Get<BlockObject>(cell);
    const BitFlags can = block.MainComponent();
    int score = 0;
    // A special block's blow reaches the puddings beside the blocks in its range.
    if (bySpecial && EBlockObjectType::IsNormal(block.Type()) &&
        Wants(ETileObjectAttr::BLOCK, EBlockObjectType::PUDDING))
    {
        ForNeighbours(cell,
                      [&](int neighbour)
                      {
                          const auto* beside = _board.Get<BlockObject>(neighbour);
                          if (!beside || !beside->MainComponent().Has(Component::DAMAGE_WITH_RANGE) ||
                              Contains(puddings, neighbour))
                              return;
                          puddings.push_back(neighbour);
                          // Set and not added: a block beside two new puddings is worth 5, though
                          // both go on the list.
                          score = BASE_SCORE;
                      });
    }
    // A pudding that an earlier block has scored for earns nothing more by its own shield.
    const bool counted = can.Has(Component::DAMAGE_WITH_RANGE) && Contains(puddings, cell);
    const bool useful =
        (can.Has(Component::SHIELD) && !counted) || EBlockObjectType::IsSpecial(block.Type()) ||
        (WantsOnBlocks(EBlockObjectSubType::BUBBLE) && block.SubComponent().Has(Component::IGNORE_SENSOR)) ||
        (WantsOnBlocks(EBlockObjectSubType::NOTE) && block.SubComponent().Has(Component::INFLUENCEABLE));
    return useful ? BASE_SCORE : score;
}

int AutoPlayScore::CheckObstacleLayer(const CellList& cells, bool bySpecial) const
{
    // Obstacles that go by steps count only when their number is the lowest left. With a lowest
    // number of 3, a box with 4 earns nothing yet.
    const auto isNext = [this](const ObstacleObject& obstacle)
    {
        return !obstacle.MainComponent().Has(Component::DESTROY_BY_STEP) ||
               obstacle.TypeValue() == _lowestNumber;
    };
    int score = 0;
    for (const int cell : cells)
    {
        // A special block hits the obstacle in the cell itself, while a match works on the
        // obstacles beside its cells. An obstacle that touches two matched cells is therefore
        // counted twice.
        if (bySpecial)
        {
            const auto* obstacle = _board.Get<ObstacleObject>(cell);
            if (obstacle && isNext(*obstacle))
                score += MeasureObstacleObject(*obstacle);
            continue;
        }
        ForNeighbours(cell,
                      [&](int neighbour)
                      {
                          const auto* obstacle = _board.Get<ObstacleObject>(neighbour);
                          if (!obstacle)
                              return;
                          const bool byColour = obstacle->MainComponent().Has(Component::DESTROY_BY_COLOR);
                          // An obstacle that goes by colour is judged by the matched block's
                          // colour alone, and its number is not asked for.
                          if (byColour ? IsDamagedBy(*obstacle, cell) : isNext(*obstacle))
                              score += MeasureObstacleObject(*obstacle);
                      });
    }
    return score;
}

// The head of a group lists the colours for all of it.
bool AutoPlayScore::IsDamagedBy(const ObstacleObject& obstacle, int blockCell) const
{
    // A member of a group looks up the head through ParentIndex; a head or a single obstacle uses
    // its own data. Without data, or without a block on the cell, the answer is false.
    const TileObjectSubData* data = obstacle.Look().SubData();
    if (data && !data->GroupData.IsParent && obstacle.MainComponent().Has(Component::HAS_PARENT_GROUP))
    {
        const auto* head = _board.Get<ObstacleObject>(data->GroupData.ParentIndex);
        data = head ? head->Look().SubData() : nullptr;
    }
    const auto* block = _board.Get<BlockObject>(blockCell);
    return data && block && Contains(data->ColorDamageData.ColorValueArr, block->TypeValue());
}

int AutoPlayScore::MeasureObstacleObject(const ObstacleObject& obstacle) const
{
    const BitFlags can = obstacle.MainComponent();
    const uint8_t type = obstacle.Type();
    const int value = obstacle.TypeValue();
    if (EObstacleObjectType::IsSpawnable(type) && can.Has(Component::SPAWNABLE))
        return 0;
    const bool wanted = Wants(ETileObjectAttr::OBSTACLE, type);
    if (can.Has(Component::DESTROYABLE))
    {
        // The value at which nothing is left to earn is 1 for a group and 0 for the rest. A group
        // member with 2 is worth 5 if the mission wants it and 2 if not; with 1 it is worth 0.
        const int done = can.Has(Component::GROUP) ? 1 : 0;
        if (value == done)
            return 0;
        return wanted ? BASE_SCORE : MINOR_SCORE;
    }
    // Obstacles that can't be destroyed never get MINOR_SCORE: they either help a target or are
    // worth nothing.
    const bool useful =
        (EObstacleObjectType::IsWashingMachine(type) && WantsOnBlocks(EBlockObjectSubType::BUBBLE)) ||
        (EObstacleObjectType::IsInstrument(type) && WantsOnBlocks(EBlockObjectSubType::NOTE)) ||
        (wanted && ((can.Has(Component::TURN_OVER_ACTION) && value == 1) ||
                    EObstacleObjectType::IsLunchBox(type) || EObstacleObjectType::IsChainPopBox(type)));
    return useful ? BASE_SCORE : 0;
}

// Wood between two cells of the range breaks, and counts once for each object that holds it.
int AutoPlayScore::CheckBoundaryLayer(const CellList& cells) const
{
    // The side must have held wood from the start and not have lost it yet.
    const auto breaks = [this](int cell, uint32_t side)
    {
        const auto* wall = _board.Get<BoundaryObject>(cell);
        return wall && EBoundaryObjectType::IsWoodWall(wall->Type()) && wall->DirectionValues().Has(side) &&
               !wall->RemovedDirectionValues().Has(side);
    };
    std::vector<int> walls;
    for (const int cell : cells)
    {
        ForNeighbours(cell,
                      [&](int neighbour)
                      {
                          // Each pair inside the range is met twice, once from either end. Pairs
                          // with one cell outside it don't count.
                          if (!cells.Contains(neighbour) || !_engine.IsBlockedBoundary(cell, neighbour))
                              return;
                          const uint32_t side =
                              IGDirectionManager::GetDirectionBetweenIndexes(cell, neighbour);
                          // The wood between two cells may belong to either of them, and the near
                          // one is asked first. The list keeps holders and not sides, so an object
                          // with wood on two sides inside the range still gives 1.
                          int holder = -1;
                          if (breaks(cell, side))
                              holder = cell;
                          else if (breaks(neighbour, IGDirectionManager::Reverse(side)))
                              holder = neighbour;
                          if (holder != -1 && !Contains(walls, holder))
                              walls.push_back(holder);
                      });
    }
    return static_cast<int>(walls.size()) * WALL_SCORE;
}
}
