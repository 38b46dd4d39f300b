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
// What a game leaves for the next one doesn't outlive its player's session.
struct Leftovers
{
    ~Leftovers()
    {
        IGData::Clear();
        IGData::NonClearInfo::Clear();
        IGData::SpawnBalanceInfo::Clear();
        platform::JsonNode unsent = platform::JsonNode::Array();
        IGData::Analytics::RequestModels(unsent);
    }
};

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

void IGData::SetStageData(std::shared_ptr<game::StageData> stage, int stageNumber)
{
    if (!stage)
        throw StageDataError(StageDataError::NOT_PLAYABLE, "There is no stage to install");
    stage->CheckPlayable();
    static platform::SessionGlobal<Leftovers> leftovers;
    *leftovers;

    _stageData = std::move(stage);
    _stageData->StageNum = ChooseStageNumber(_stageData->StageNum, stageNumber);
    _viewData = _stageData->FindDataAll<ViewData>();
    EConfig::BoardView::OFFSET_POS_X = _viewData[0]->OffsetCol * EConfig::TileObject::HALF_WIDTH;
    EConfig::BoardView::OFFSET_POS_Y = _viewData[0]->OffsetRow * EConfig::TileObject::HALF_HEIGHT;
    IsExpand = std::ranges::any_of(
        _viewData, [](const auto& view)
        { return view->Col > EConfig::Screen::COL_COUNT || view->Row > EConfig::Screen::ROW_COUNT; });
    MissionMode = _stageData->FindData<MissionData>()->Mode;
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
    _currentStageViewNum = number;
    RefreshViewSize();
    RefreshSpawnableIndices();
}

ViewData* IGData::CurrentStageViewData()
{
    const bool exists = _currentStageViewNum >= 0 && _currentStageViewNum < std::ssize(_viewData);
    return exists ? _viewData[_currentStageViewNum].get() : nullptr;
}

void IGData::RefreshViewSize()
{
    // Without a view no cell is inside, and a width of 1 keeps the divisions sound.
    const ViewData* view = CurrentStageViewData();
    _col = view ? std::max(1, view->Col) : 1;
    _row = view ? view->Row : 0;
}

void IGData::SetLeftTopWorldCoord(platform::Vec2 coord)
{
    _leftTopWorldCoord = coord;
    // The columns of the grid around the window, from the world's top down to the grid's bottom.
    const Rectangle grid{static_cast<int>(coord.x) - 1, 0, EConfig::Screen::COL_COUNT,
                         static_cast<int>(coord.y) + EConfig::Screen::ROW_COUNT - 1};
    Area::Add(Rectangle::Intersect(grid, {0, 0, _col, _row}));
}

int IGData::LeftTopWorldIndex()
{
    return Coordinate::WorldCoordToIndex(static_cast<int>(_leftTopWorldCoord.x),
                                         static_cast<int>(_leftTopWorldCoord.y));
}

void IGData::RefreshSpawnableIndices()
{
    _spawnableIndices.clear();
    const ViewData* view = CurrentStageViewData();
    for (int cell = 0; view && cell < view->TileCount(); ++cell)
        if (EObstacleObjectType::IsSpawnable(view->GetObstacleType(cell)))
            _spawnableIndices.push_back(cell);
}

void IGData::Clear()
{
    _currentStageViewNum = 0;
    RefreshViewSize();
    _spawnableIndices.clear();
    _stageData = nullptr;
    Item::Clear();
    InputSpecialBlock::Clear();
    Area::Clear();
    State::Clear();
    Result::Clear();
    SpawnInfo::Clear();
}
}
