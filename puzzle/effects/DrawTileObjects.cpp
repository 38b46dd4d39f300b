/*
 * Walks once over the cells of a board and has the pieces draw their first look, by rules that
 * depend on their type and on the view's data. Two kinds of obstacle need to know more than their
 * own cell. Grouped candle tiles are only gathered during the walk and get their shape at the very
 * end, and accordions are drawn from the view's chains once the walk is over. The bubble budget is
 * worked out first, from the bubbles that the board already holds.
 */
#include "puzzle/effects/DrawTileObjects.h"

#include "platform/device/Log.h"
#include "puzzle/engine/missions/IGMissionController.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/EConfig.h"
#include "puzzle/model/IGDirectionManager.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/EBoardObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/stage/CellListData.h"
#include "puzzle/model/stage/TileObjectMapData.h"
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/model/stage/ViewData.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/view/TileDisplayObject.h"
#include "puzzle/view/background/CandleTileShapePainter.h"

#include <map>

namespace game
{
namespace
{
using CandleTiles = std::map<int, std::vector<int>>; // Keyed by the group's parent cell.

// The washing machines blow no more bubbles than the mission needs.
void SetBubbleBudget(const Board& board)
{
    const std::string key = IGMissionController::GetMissionItemSecurityKey(
        BlockObject::LAYER, EBlockObjectType::NORMAL, 0, EBlockObjectSubType::BUBBLE, 1);
    const auto bubbles = board.GetTileObjectsListInLayer<BlockObject>(
        BlockObject::LAYER,
        [](BlockObject& block) { return EBlockObjectSubType::IsBubble(block.SubType()); });
    // Bubbles that already lie on the board count against the need: with 10 needed and 3 lying
    // there, 7 may still be made. The result is negative when the board holds more than are
    // needed.
    IGData::Result::BubbleMakeableCount = IGData::Result::Get(key) - static_cast<int>(bubbles.size());
}

// Accepts null, so that a board lookup can be passed straight on for a cell without such a piece.
void DrawPlain(const TileObject* object)
{
    if (!object)
        return;
    object->Look().Draw(ETileDrawType::CREATED);
    // Drawn last, so that the piece is left in its idle look.
    object->Look().Draw(ETileDrawType::IDLE);
}

// The parent cell shows the one picture, over the middle of all its cells.
void DrawLarge(ObstacleObject& obstacle, const TileObjectSubData::GroupedData& group)
{
    // Half a cell for each column or row beyond the first: a group 3 wide and 2 high moves 2 half
    // widths to the right and 1 half height down, and one of 1 by 1 stays in place.
    const float right = EConfig::TileObject::HALF_WIDTH * (group.WidthSize - 1.0f);
    const float down = EConfig::TileObject::HALF_HEIGHT * (group.HeightSize - 1.0f);
    // The shift is added to the present position, so drawing the same piece a second time would
    // move it again.
    obstacle.SetPosition(obstacle.Position() + platform::Vec3(right, -down));
    obstacle.Look().Draw(group.IsParent ? ETileDrawType::CREATED : ETileDrawType::DEACTIVE);
}

// The first case that fits wins. A piece with a group component but without sub data falls through
// to the spawner test and then to the plain look.
void DrawObstacle(ObstacleObject& obstacle, const ViewData& view, CandleTiles& candles)
{
    TileDisplayObject& look = obstacle.Look();
    const TileObjectSubData* data = look.SubData();
    if (data && obstacle.MainComponent().Has(TileObjectComponentData::GROUP))
    {
        // Not drawn yet, because the shape of one tile depends on its whole group, which is
        // complete only after the last cell.
        candles[data->GroupData.ParentIndex].push_back(obstacle.Index());
    }
    else if (data && obstacle.MainComponent().Has(TileObjectComponentData::HAS_PARENT_GROUP))
    {
        DrawLarge(obstacle, data->GroupData);
    }
    else if (EObstacleObjectType::IsSpawnable(obstacle.Type()))
    {
        // Filled in before Draw, so that the created look can already use it.
        look.ExtraData = InitializeSpawnMapData::GetExtraData(view.FindDataAll<InitializeSpawnMapData>(),
                                                              obstacle.Index());
        look.Draw(ETileDrawType::CREATED);
    }
    else
    {
        DrawPlain(&obstacle);
    }
}

// Differs from DrawPlain in that special blocks skip the created look; both sorts end up idle.
void DrawBlock(const BlockObject& block)
{
    if (!EBlockObjectType::IsSpecial(block.Type()))
        block.Look().Draw(ETileDrawType::CREATED);
    block.Look().Draw(ETileDrawType::IDLE);
}

// Grass of later cells lies in front.
void DrawFloor(BoardObject& floor)
{
    // Cell 10 gets a depth of -0.01 and cell 50 one of -0.05, so the lower value is the one in
    // front.
    constexpr float GRASS_STEP = -0.001f;
    if (EBoardObjectType::IsGrass(floor.Type()))
        floor.SetDepth(GRASS_STEP * static_cast<float>(floor.Index()));
    DrawPlain(&floor);
}

// An end points to its neighbour, a straight part along the chain, a corner to both neighbours.
uint32_t AccordionDirection(std::span<const int> chain, size_t place)
{
    // The chain must have at least two cells, since the first one looks at its successor.
    // DrawAccordion sees to that.
    const auto towards = [&](size_t other)
    { return IGDirectionManager::GetDirectionBetweenIndexes(chain[place], chain[other]); };
    if (place == 0)
        return towards(1);
    if (place + 1 == chain.size())
        return towards(place - 1);
    // With the previous cell on the left and the next on the right, the reverse of left is right,
    // so the part is straight and gets right as its direction.
    if (IGDirectionManager::Reverse(towards(place - 1)) == towards(place + 1))
        return towards(place + 1);
    const bool isCorner = IGDirectionManager::IsNearIndex(chain[place], chain[place - 1]) &&
                          IGDirectionManager::IsNearIndex(chain[place], chain[place + 1]);
    // A corner holds both directions as combined bits. NONE tells the caller to pass over this
    // part.
    return isCorner ? towards(place - 1) | towards(place + 1) : EDirection::NONE;
}

// False when the chain is broken.
bool DrawAccordion(const Board& board, const std::shared_ptr<ObjectGroupIndicesData>& group)
{
    std::span<const int> chain = group->Indices;
    // Cells without an obstacle are cut off the tail, so that the chain ends at a part that
    // exists: 5 cells whose last 2 are empty count as 3. Only the span shrinks; the group's own
    // list stays as it is.
    while (!chain.empty() && !board.Get<ObstacleObject>(chain.back()))
        chain = chain.first(chain.size() - 1);
    // A single cell has no direction to show. This counts as intact, so the caller goes on with
    // the next group.
    if (chain.size() < 2)
        return true;
    // Tests the first and the last link before a part is changed, so a chain refused here keeps
    // the looks it had.
    if (!IGDirectionManager::IsNearIndex(chain[0], chain[1]) ||
        !IGDirectionManager::IsNearIndex(chain.back(), chain[chain.size() - 2]))
        return false;

    for (size_t place = 0; place < chain.size(); ++place)
    {
        auto* part = board.Get<ObstacleObject>(chain[place]);
        const uint32_t direction = AccordionDirection(chain, place);
        if (!part || direction == EDirection::NONE)
            continue;
        // The last cell's index serves as one common id for all parts drawn from this chain.
        part->ExtraId = chain.back();
        part->Look().ExtraData = group;
        part->Look().Direction = direction;
        DrawPlain(part);
    }
    return true;
}

void DrawAccordionObjects(const Board& board, const ViewData& view)
{
    const auto isAccordion = [](TileObject& obstacle)
    { return EObstacleObjectType::IsAccordion(obstacle.Type()); };
    if (!board.GetTileObject<TileObject>(ObstacleObject::LAYER, isAccordion))
        return;
    for (const auto& group : view.FindDataAll<ObjectGroupIndicesData>())
    {
        // A broken chain ends the whole pass: groups before it stay drawn, and those after it
        // aren't reached.
        if (!DrawAccordion(board, group))
            return platform::Log::Error("연결되어있지 않은 상태");
    }
}

void SetCandleTileShape(const Board& board, const std::vector<int>& group)
{
    // The lookup needs no null test, since the walk put a cell into the group only after finding
    // an obstacle there.
    for (const int cell : group)
        board.Get<ObstacleObject>(cell)->Look().Draw(ETileDrawType::SET_RENDERER,
                                                     {CandleTileShapePainter::DrawStaticWay(cell, group)});
}
}

void DrawTileObjects(const Board& board, const ViewData& view)
{
    SetBubbleBudget(board);
    CandleTiles candles;
    for (int cell = 0; cell < board.TileCount(); ++cell)
    {
        if (auto* obstacle = board.Get<ObstacleObject>(cell))
            DrawObstacle(*obstacle, view, candles);
        if (const auto* block = board.Get<BlockObject>(cell))
            DrawBlock(*block);
        DrawPlain(board.Get<TriggerObject>(cell));
        if (auto* floor = board.Get<BoardObject>(cell))
            DrawFloor(*floor);
        DrawPlain(board.Get<BoundaryObject>(cell));
    }
    DrawAccordionObjects(board, view);
    // By now each list holds all the cells of its group, in rising order.
    for (const auto& [parent, group] : candles)
        SetCandleTileShape(board, group);
}
}
