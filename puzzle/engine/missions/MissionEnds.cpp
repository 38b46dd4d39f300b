// How a game ends: cleared, failed, left or begun anew.
#include "puzzle/autoplay/IGAutoPlayController.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/missions/IGMissionController.h"
#include "puzzle/engine/missions/ResultLogs.h"
#include "puzzle/model/records/GameFlow.h"
#include "puzzle/model/records/Mission.h"
#include "puzzle/model/stage/MissionData.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "server/model/ServerModel.h"

namespace game
{
using Result = IGData::Result;

platform::Routine IGMissionController::Co_ProcessRequestClear()
{
    if (!CreatedBoard())
        co_return;
    // Stopping the routine is not enough. A request that already lies in the store would still be
    // taken up by AdvanceTime and overwrite the result with a fail.
    _failing.Stop();
    IGEntityManager::RemoveDataToType<RequestWaitToFail>();
    IGEntityManager::RemoveDataToType<RequestFail>();

    while (!Engine().IsStabled())
        co_await platform::NextFrame();
    IGData::State::AddState(IGData::State::BONUS_TIME);
    // Saved before the effect is asked for; from here on Co_WaitStableToFail sees that the game is
    // won.
    SaveResult(RESULT_CLEAR);
    if (IGAutoPlayController* autoPlay = Engine().AutoPlayController())
        autoPlay->SetActiveController(false);
    EngineExtension::CreateEntityData(RequestMissionClearEffect{});
}

platform::Routine IGMissionController::Co_WaitStableToFail()
{
    if (!CreatedBoard())
        co_return;
    while (!Engine().IsStabled())
        co_await platform::NextFrame();
    co_await platform::NextFrame(); // Grass grows as the board comes to rest, and counts.
    // The counts are asked too, because they fall when an object is collected, while the clear is
    // requested only after its effect has ended. In between, ResultType does not tell of the clear
    // yet.
    if (Result::ResultType != RESULT_CLEAR && !IsMissionClear(_missionData->Mode))
        EngineExtension::CreateEntityData(RequestFail{});
}

void IGMissionController::ProcessRequestFail()
{
    IGData::State::AddState(IGData::State::FAIL_GAME);
    SaveResult(RESULT_FAIL);
    SaveFailCount();
    auto remaining = std::make_shared<TileObjectMapData>();
    // Each target is a copy, so the stage keeps its own counts. A target of 10 with 4 left to
    // collect goes out with 4.
    for (Target target : _missionMapData->Data)
    {
        target.Count = Result::Get(KeyOf(target));
        remaining->Data.push_back(target);
    }
    EngineExtension::CreateEntityData(RequestMissionFailEffect(std::move(remaining)));
}

// Giving up counts as a lost game in SaveFailCount, just as a retry does.
void IGMissionController::ProcessRequestQuit()
{
    Engine().SetSleepControllers(true);
    SaveResult(RESULT_QUIT);
    SaveFailCount();
    EngineExtension::CreateEntityData(QuitGame{});
}

void IGMissionController::ProcessRequestRetry()
{
    SaveResult(RESULT_RETRY);
    SaveFailCount();
    EngineExtension::CreateEntityData(RetryGame{});
}

// The game goes on, so no result is saved and no fail is counted here.
void IGMissionController::ProcessRequestContinue()
{
    Engine().SetSleepControllers(true);
    EngineExtension::CreateEntityData(ContinueGame{});
}

void IGMissionController::SaveResult(std::string_view result)
{
    Result::ResultType = std::string(result);
}

void IGMissionController::SaveFailCount()
{
    // Only the stage that the player has reached counts; losing another one leaves FAIL_COUNT as
    // it is.
    if (Result::StageNumber == ServerModel::Instance().currentStage())
        CountUp(FAIL_COUNT);
}
}
