/*
 * Switches itself on when a stage is readied and passes the name of the result on to the shared
 * game data.
 */
#include "puzzle/engine/IGMissionController.h"

#include "puzzle/model/IGDataResult.h"

namespace game
{
void IGMissionController::ReadyToStartGame(const ControllerData&)
{
    SetActiveController(true);
}

void IGMissionController::AdvanceTime(float) {}

void IGMissionController::ClearController()
{
    IGRuleController::ClearController();
}

bool IGMissionController::IsMissionClear(int) const
{
    return false;
}

bool IGMissionController::HasMissionItem(int, uint8_t, uint8_t, uint8_t, uint8_t) const
{
    return false;
}

void IGMissionController::SaveResult(std::string_view result)
{
    // Makes a string of its own, so the caller's text need not outlive the call. A later result
    // replaces this one.
    IGData::Result::ResultType = std::string(result);
}

void IGMissionController::SaveFailCount() {}
}
