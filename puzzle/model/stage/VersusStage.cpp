/*
 * Turns a loaded stage into a 60-second race in place: it adds a target list that holds the time,
 * switches the mission over to it and shifts the board.
 */
#include "puzzle/model/stage/VersusStage.h"

#include "puzzle/model/EMissionMode.h"
#include "puzzle/model/stage/MissionData.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/stage/TileObjectMapData.h"
#include "puzzle/model/stage/ViewData.h"

namespace game
{
void MakeVersusStage(StageData& stage)
{
    constexpr int SECONDS = 60;
    constexpr int ROOM_FOR_OPPONENTS = 5; // In half cells.
    auto targets = std::make_shared<MissionObjectMapData>();
    targets->Data.push_back({.Count = SECONDS});
    if (const auto mission = stage.FindData<MissionData>())
    {
        mission->Mode = EMissionMode::TIME_ATTACK;
        // The list's position once it is appended, so this must run before the push: with 3
        // entries present it becomes 3.
        mission->ExtraId = static_cast<int>(stage.Data.size());
    }
    stage.Data.push_back(std::move(targets));

    if (const auto view = stage.FindData<ViewData>())
    {
        view->OffsetCol = 1;
        view->OffsetRow = -ROOM_FOR_OPPONENTS;
    }
}
}
