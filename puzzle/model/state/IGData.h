#pragma once

#include "platform/scene/Global.h"
#include "platform/scene/Vec.h"
#include "puzzle/model/containers/StaticList.h"
#include "puzzle/model/state/IGDataValues.h"

#include <memory>
#include <vector>

namespace game
{
struct EConfig;

// The one place where the state of the stage being played lives; all controllers read it.
//
//     IGData::SetStageData(stage, number);
//     IGData::SetStageViewNum(0);
//     IGData::SetLeftTopWorldCoord(view->LeftTopWorldCoord);
//
// The nested parts have headers of their own: IGDataCoordinate.h, IGDataResult.h, IGDataGame.h.
class IGData
{
    // First, as the names below refer to what is in them.
    static inline platform::SessionValue<OneGame> _game;
    static inline platform::SessionValue<InstalledBoard> _board;
    static inline platform::SessionValue<KeptBetweenGames> _kept;

public:
    struct Coordinate;

    struct Result;
    struct NonClearInfo;

    struct State;
    struct Item;
    struct InputSpecialBlock;
    struct SpawnInfo;
    struct SpawnBalanceInfo;
    struct Stage;
    struct Analytics;

    // The parts of the world that blocks move in, one for each window that has been shown.
    struct Area : StaticList<_game->areas>
    {
        static void Remove(int position) { RemoveAt(position); }
    };

    static constexpr int& MissionMode = _board->missionMode; // The stage's EMissionMode.
    static constexpr bool& IsExpand = _board->isExpand; // Some view is larger than the grid on the screen.

    // Installs a stage. Throws a StageDataError, and changes nothing, when it can't be played.
    // The player's current stage has priority over the number given here.
    static void SetStageData(std::shared_ptr<game::StageData> stage, int stageNumber = 0);
    static void DropStageData() { _game->stage = nullptr; }
    // None when the tables have no such stage; a malformed one throws.
    static std::shared_ptr<game::StageData> LoadStageData(int stageNumber);
    static const std::shared_ptr<game::StageData>& StageData() { return _game->stage; }

    static const std::vector<std::shared_ptr<ViewData>>& TotalViewData() { return _board->views; }
    static int CurrentStageViewNum() { return _game->viewNumber; }
    static void SetStageViewNum(int number);
    static ViewData* CurrentStageViewData(); // Null when there is no view of that number.

    // The world cell in the top left corner of the 9 x 9 window.
    static platform::Vec2 LeftTopWorldCoord() { return _board->leftTop; }
    static void SetLeftTopWorldCoord(platform::Vec2 coord);
    static int LeftTopWorldIndex();

    // The spawner cells of the current view, in ascending order.
    static const std::vector<int>& SpawnableIndices() { return _game->spawnableIndices; }
    static void RefreshSpawnableIndices();

    // Called between two games. What is kept from one attempt to the next stays.
    static void Clear();

private:
    friend EConfig; // It names the board's offset.

    static void RefreshViewSize();

    static constexpr const int& _col = _board->columns;
    static constexpr const int& _row = _board->rows;
};
}
