/*
 * Switches the swap rule on when a game is ready; clearing is left to the base class.
 */
#include "puzzle/engine/IGSwapController.h"

namespace game
{
void IGSwapController::ReadyToStartGame(const ControllerData&)
{
    SetActiveController(true);
}

void IGSwapController::AdvanceTime(float) {}

void IGSwapController::ClearController()
{
    IGRuleController::ClearController();
}
}
