/*
 * Installs a stage and keeps the current view's size, window and spawner cells in step with it.
 * SetStageData fills the board and takes ownership of the stage, SetStageViewNum then picks a
 * view, and SetLeftTopWorldCoord places the window. That order matters, because the size comes
 * from the chosen view and the window's area is cut to that size.
 */
#include "puzzle/model/state/IGData.h"

#include "puzzle/model/EConfig.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/stage/MissionData.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/stage/VersusStage.h"
#include "puzzle/model/state/HarnessState.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/state/PlayedGame.h"
#include "server/model/ServerModel.h"
#include "server/statics/Statics.h"
#include "server/statics/stages/MapData.h"

namespace game
{
namespace
{
// The first source that applies wins: versus board, the server's current stage, the given number,
// the harness, the stored number. The harness counts only from 2 up, as 1 is its default. With
// server 0, given 0, harness 1 and stored 37, the result is 37.
int ChooseStageNumber(int stored, int given)
{
    if (const PlayedGame& game = PlayedGame::Current(); game.IsVersus())
        return game.room.IsTutorial() ? VERSUS_TUTORIAL_BOARD : VERSUS_BOARD;
    if (ServerModel::Instance().currentStage() >= 1)
        return ServerModel::Instance().currentStage();
    if (given >= 1)
        return given;
    const int autoPlayed = HarnessState::Current().stageNumber;
    return autoPlayed >= 2 ? autoPlayed : stored;
}
}

// These references are bound to members of the board, so the board is assigned in place and they
// follow each new stage.
constinit int& EConfig::BoardView::OFFSET_POS_X = IGData::_board->offsetX;
constinit int& EConfig::BoardView::OFFSET_POS_Y = IGData::_board->offsetY;

void IGData::SetStageData(std::shared_ptr<game::StageData> stage, int stageNumber)
{
    if (!stage)
        throw StageDataError(StageDataError::NOT_PLAYABLE, "There is no stage to install");
    // Must come before any change, so that a throw leaves the installed stage as it was. The code
    // below relies on a first view and a mission.
    stage->CheckPlayable();
    stage->StageNum = ChooseStageNumber(stage->StageNum, stageNumber);

    const auto views = stage->FindDataAll<ViewData>();
    const auto isLarge = [](const auto& view)
    { return view->Col > EConfig::Screen::COL_COUNT || view->Row > EConfig::Screen::ROW_COUNT; };
    *_board = {.leftTop = _board->leftTop, // The caller moves the window.
               .offsetX = views[0]->OffsetCol * EConfig::TileObject::HALF_WIDTH,
               .offsetY = views[0]->OffsetRow * EConfig::TileObject::HALF_HEIGHT,
               .missionMode = stage->FindData<MissionData>()->Mode,
               .isExpand = std::ranges::any_of(views, isLarge),
               .views = views};
    _game->stage = std::move(stage);
    // The assignment above replaced the whole board, including its columns and rows, so they are
    // worked out again from the new views.
    RefreshViewSize();
}

std::shared_ptr<game::StageData> IGData::LoadStageData(int stageNumber)
{
    const auto row =
        ServerStatics::MapDataExtension::GetMapDataByGroupId(Statics::Instance().map_data, stageNumber);
    return row && !row->data.empty() ? StageData::FromStoredText(row->data) : nullptr;
}

void IGData::SetStageViewNum(int number)
{
    // Set first, as both refreshes look up the view by this number. A number without a view is
    // accepted and gives 0 rows and no spawner cells.
    _game->viewNumber = number;
    RefreshViewSize();
    RefreshSpawnableIndices();
}

ViewData* IGData::CurrentStageViewData()
{
    const int number = _game->viewNumber;
    return number >= 0 && number < std::ssize(_board->views) ? _board->views[number].get() : nullptr;
}

void IGData::RefreshViewSize()
{
    // Without a view no cell is inside, and a width of 1 keeps the divisions sound.
    const ViewData* view = CurrentStageViewData();
    _board->columns = view ? std::max(1, view->Col) : 1;
    _board->rows = view ? view->Row : 0;
}

void IGData::SetLeftTopWorldCoord(platform::Vec2 coord)
{
    _board->leftTop = coord;
    // The columns of the grid around the window, from the world's top down to the grid's bottom.
    const Rectangle grid{static_cast<int>(coord.x) - 1, 0, EConfig::Screen::COL_COUNT,
                         static_cast<int>(coord.y) + EConfig::Screen::ROW_COUNT - 1};
    // The grid starts one column left of the window, so at x = 0 it begins at -1; the intersection
    // cuts off what lies outside the world.
    Area::Add(Rectangle::Intersect(grid, {0, 0, _col, _row}));
}

int IGData::LeftTopWorldIndex()
{
    const platform::Vec2 corner = _board->leftTop;
    return Coordinate::WorldCoordToIndex(static_cast<int>(corner.x), static_cast<int>(corner.y));
}

void IGData::RefreshSpawnableIndices()
{
    _game->spawnableIndices.clear();
    const ViewData* view = CurrentStageViewData();
    for (int cell = 0; view && cell < view->TileCount(); ++cell)
        if (EObstacleObjectType::IsSpawnable(view->GetObstacleType(cell)))
            _game->spawnableIndices.push_back(cell);
}

void IGData::Clear()
{
    *_game = {};
    // The reset also covers the view number, while the board and its views stay installed, so the
    // size must follow the view that is now current.
    RefreshViewSize();
}
}
