/*
 * Switches itself on when a stage is readied, and drops its state along with the base's when the
 * stage is cleared.
 */
#include "puzzle/engine/IGMovementController.h"

namespace game
{
void IGMovementController::ReadyToStartGame(const ControllerData&)
{
    SetActiveController(true);
}

void IGMovementController::AdvanceTime(float) {}

void IGMovementController::ClearController()
{
    IGRuleController::ClearController();
    ClearState();
}

void IGMovementController::ApplySpawnBalanceData() {}
}
