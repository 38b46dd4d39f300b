/*
 * Remembers which skill was activated last and otherwise leaves the board as it is.
 */
#include "puzzle/engine/IGSkillController.h"

namespace game
{
void IGSkillController::AdvanceTime(float) {}

void IGSkillController::ClearController()
{
    IGRuleController::ClearController();
}

void IGSkillController::ProcessToActiveSkill(std::string_view activeType)
{
    // Only one id is held, so activating a second skill replaces the first.
    _activeId = activeType;
}

void IGSkillController::ProcessToTouchSkill(int) {}
void IGSkillController::ProcessToEndSkill(const FinishedSkillEffect*) {}
void IGSkillController::OnNoneTypeSkill(const SkillData&) {}
void IGSkillController::OnChangeTypeSkill(const SkillData&) {}
void IGSkillController::OnRemoveTypeSkill(const SkillData&) {}
void IGSkillController::OnCreateTypeSkill(const SkillData&) {}
}
