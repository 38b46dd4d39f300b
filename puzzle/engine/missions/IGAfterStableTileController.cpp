/*
 * Spreads grass and switches fish bowls in answer to records that others create. ReadyToStartGame
 * collects the cells of both kinds; afterwards the grass list is kept up to date as grass grows
 * and goes, while the bowl list stays as it was. Each frame looks at waiting spread turns first,
 * then at removed grass, and last, on a stable board, at the bowls. Growth also raises the
 * mission's remaining count.
 */
#include "puzzle/engine/missions/IGAfterStableTileController.h"

#include "assets/sound/SoundManager.h"
#include "platform/time/Random.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/missions/IGMissionController.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/model/kinds/EBoardObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/records/Mission.h"
#include "puzzle/model/records/Turn.h"
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/store/ConsumeRecords.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
void IGAfterStableTileController::ReadyToStartGame(const ControllerData&)
{
    // Emptied before the board is looked at, so a second start neither keeps cells of an earlier
    // board nor lists one twice.
    _grass.clear();
    _fishBowls.clear();
    const Board* board = CreatedBoard();
    if (!board)
        return;
    for (int i = 0; i < board->TileCount(); ++i)
    {
        const auto* ground = board->Get<BoardObject>(i);
        if (ground && EBoardObjectType::IsGrass(ground->Type()))
            _grass.push_back(i);
        const auto* obstacle = board->Get<ObstacleObject>(i);
        if (!obstacle || !EObstacleObjectType::IsFishBowl(obstacle->Type()))
            continue;
        // Only the parent cell of a bowl is kept, as ProcessToFishBowl reaches the other parts
        // from there. The group data must have been linked to the look before this runs, or no
        // bowl is found.
        if (const TileObjectSubData* group = obstacle->Look().SubData(); group && group->GroupData.IsParent)
            _fishBowls.push_back(i);
    }
    SetActiveController(true);
}

void IGAfterStableTileController::ClearController()
{
    IGRuleController::ClearController();
    _grass.clear();
    _fishBowls.clear();
}

void IGAfterStableTileController::AdvanceTime(float)
{
    CheckSpread();
    CheckReduce();
    // The stable test has to stand first: while it fails, the records aren't consumed and wait for
    // the board to settle. Several waiting records lead to one switch, not to several.
    if (Engine().IsStabled() && ConsumeRecords<ActivateInfo>() > 0)
        ProcessToFishBowl();
}

// One turn a frame. When turns have piled up, they don't wait for the board.
void IGAfterStableTileController::CheckSpread()
{
    IGEntityManager::GetEntityDataList(_entities, _turns);
    // With three turns waiting, two are worked off in this frame and the next, and the last one
    // waits until the board is stable.
    if (_turns.empty() || (_turns.size() == 1 && !Engine().IsStabled()))
        return;
    ProcessToSpreadTile();
    // The turn is used up even when no grass found room to spread.
    IGEntityManager::RemoveData<SpreadInfo>(_entities.front());
}

// Grass that was removed in a turn keeps the rest from spreading after it.
void IGAfterStableTileController::CheckReduce()
{
    ConsumeRecords<ReduceInfo>(
        [this](const ReduceInfo& removed)
        {
            // The cell leaves the list, so it can't be a source for later growth.
            std::erase(_grass, removed.Index);
            const auto turns = IGEntityManager::GetDataList<SpreadInfo>();
            // Only a single waiting turn is called off, and only by grass that went in that same
            // turn: a spread for turn 8 falls to a removal in turn 8, not to one in turn 7. With
            // two turns waiting none is dropped.
            if (turns.size() == 1 && turns[0]->Turn == removed.Turn)
                ConsumeRecords<SpreadInfo>();
        });
}

void IGAfterStableTileController::ProcessToSpreadTile()
{
    Board* board = CreatedBoard();
    if (!board)
        return;
    // A copy is shuffled, so _grass keeps its order. The first source with a free neighbour grows
    // one cell and ends the search; if all are hemmed in, nothing happens.
    std::vector<int> sources = _grass;
    platform::Random::Shuffle(sources);
    for (const int source : sources)
    {
        if (const int cell = FindFreeNeighbour(*board, source); cell >= 0)
        {
            GrowGrass(*board, cell);
            return;
        }
    }
}

int IGAfterStableTileController::FindFreeNeighbour(const Board& board, int index) const
{
    std::array directions = IGIndexFindHelper::WAY_4_DIRECTIONS;
    platform::Random::Shuffle(directions);
    for (const uint32_t direction : directions)
    {
        const int cell = IGData::Coordinate::GetIndexByDirRange(index, 1, direction);
        // The neighbour may lie off the board, so validity is tested before the layers are read.
        // Ground or an obstacle keeps grass away, a block doesn't.
        if (board.IsValidTile(cell) && !board.Get<BoardObject>(cell) && !board.Get<ObstacleObject>(cell))
            return cell;
    }
    return -1;
}

void IGAfterStableTileController::GrowGrass(Board& board, int index)
{
    SoundManager::Instance().Play("sfx_action_weed");
    auto& grass =
        Engine().CreateTileObject<BoardObject>(IGResources::BOARD, index, EBoardObjectType::GRASS, 1);
    board.SetTileObject(BoardObject::LAYER, index, &grass);
    // Depth falls as the index rises: cell 50 gets -0.05.
    grass.SetDepth(index * -0.001f);
    grass.Look().Draw(ETileDrawType::CREATED);
    // From the next spread on, the new cell is a source as well.
    _grass.push_back(index);

    const std::string key = IGMissionController::GetMissionItemSecurityKey(grass.Attribute(), grass.Type(),
                                                                           grass.TypeValue(), 0, 0);
    int left = IGData::Result::Get(key);
    // New grass raises the goal only while some is still wanted: 3 left become 4, but 0 stays 0,
    // so a goal that was reached isn't opened again.
    if (left >= 1)
        IGData::Result::Set(key, ++left);
    EngineExtension::CreateEntityData(RequestRemoveMissionCollectEffect{.Index = index,
                                                                        .Attribute = grass.Attribute(),
                                                                        .Type = grass.Type(),
                                                                        .TypeValue = grass.TypeValue(),
                                                                        .Count = left,
                                                                        .IsCollect = false,
                                                                        .EffectPosition = {1, 1}});
}

void IGAfterStableTileController::ProcessToFishBowl()
{
    const std::string key = IGMissionController::GetMissionItemSecurityKey(
        ETileObjectAttr::OBSTACLE, EObstacleObjectType::FISH_BOWL, 0, 0, 0);
    const Board* board = CreatedBoard();
    // Once a goal for bowls has been reached they stop switching. In a stage without such a goal
    // they go on.
    if (!board || (IGData::Result::Has(key) && IGData::Result::Get(key) < 1))
        return;
    for (const int cell : _fishBowls)
    {
        auto* bowl = board->Get<ObstacleObject>(cell);
        // Cells aren't taken off the list when their bowl goes, so each one is checked again.
        if (!bowl || !EObstacleObjectType::IsFishBowl(bowl->Type()))
            continue;
        // The value goes back and forth between 0 and 1; any other value would become 0.
        const uint8_t typeValue = bowl->TypeValue() == 0 ? 1 : 0;
        bowl->ChangeStateTo(ETileObjectState::IGNORE_CHANGE_STATUS);
        bowl->ChangeTypeTo(bowl->Type(), typeValue, ETileDrawType::CHANGED_TO_STAUS);
        // The list holds directions, despite its name; each leads one step from the parent to
        // another part of the bowl.
        for (const uint32_t direction : IGIndexFindHelper::HAS_CHILD_INDICES)
        {
            const int part = IGData::Coordinate::GetIndexByDirRange(cell, 1, direction);
            // The parts take over the parent's type and value so that the whole group agrees. They
            // get NONE as draw type, since the change is drawn through the parent.
            if (auto* obstacle = board->Get<ObstacleObject>(part))
                obstacle->ChangeTypeTo(bowl->Type(), typeValue, ETileDrawType::NONE);
        }
    }
}
}
