/*
 * Empties the projectiles' target list with the stage, so no cell stays taken in the next.
 */
#include "puzzle/engine/IGRemoveController.h"

namespace game
{
void IGRemoveController::AdvanceTime(float) {}

void IGRemoveController::ClearController()
{
    IGRuleController::ClearController();
    _projectileUsedList.clear();
}
}
