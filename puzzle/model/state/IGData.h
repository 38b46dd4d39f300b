#pragma once

#include "platform/scene/Vec.h"
#include "puzzle/model/Rectangle.h"
#include "puzzle/model/containers/StaticList.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace game
{
struct StageData;
struct ViewData;

// The one place where the state of the stage being played lives; all controllers read it.
//
//     IGData::SetStageData(stage, number);
//     IGData::SetStageViewNum(0);
//     IGData::SetLeftTopWorldCoord(view->LeftTopWorldCoord);
//
// The nested parts have headers of their own: IGDataCoordinate.h, IGDataResult.h, IGDataGame.h.
class IGData
{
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
    struct Area : StaticList<Area, Rectangle>
    {
        static void Remove(int position) { RemoveAt(position); }
    };

    static inline int MissionMode = 0;   // The stage's EMissionMode.
    static inline bool IsExpand = false; // Some view is larger than the grid on the screen.

    // Installs a stage. Throws a StageDataError, and changes nothing, when it can't be played.
    // The player's current stage has priority over the number given here.
    static void SetStageData(std::shared_ptr<game::StageData> stage, int stageNumber = 0);
    // None when the tables have no such stage; a malformed one throws.
    static std::shared_ptr<game::StageData> LoadStageData(int stageNumber);
    static const std::shared_ptr<game::StageData>& StageData() { return _stageData; }

    static const std::vector<std::shared_ptr<ViewData>>& TotalViewData() { return _viewData; }
    static int CurrentStageViewNum() { return _currentStageViewNum; }
    static void SetStageViewNum(int number);
    static ViewData* CurrentStageViewData(); // Null when there is no view of that number.

    // The world cell in the top left corner of the 9 x 9 window.
    static platform::Vec2 LeftTopWorldCoord() { return _leftTopWorldCoord; }
    static void SetLeftTopWorldCoord(platform::Vec2 coord);
    static int LeftTopWorldIndex();

    // The spawner cells of the current view, in ascending order.
    static const std::vector<int>& SpawnableIndices() { return _spawnableIndices; }
    static void RefreshSpawnableIndices();

    // Called between two games. What is kept from one attempt to the next stays.
    static void Clear();

private:
    static void RefreshViewSize();

    static inline std::shared_ptr<game::StageData> _stageData;
    static inline std::vector<std::shared_ptr<ViewData>> _viewData;
    static inline std::vector<int> _spawnableIndices;
    static inline int _currentStageViewNum = 0;
    static inline platform::Vec2 _leftTopWorldCoord;

    // The current view's size, at hand for the arithmetic on cells.
    static inline int _col = 1;
    static inline int _row = 0;
};
}
