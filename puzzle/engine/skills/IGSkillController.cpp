/*
 * Turns skill records into calls, tracks the skill in use and starts the routine that carries out
 * its method. Activation resets the state and asks for the character's effect; a finished effect
 * passes through the sub-skill stage and then releases the board. The four methods by skill type
 * differ only in their tables, and Act does the lookup and the start for all of them.
 */
#include "puzzle/engine/skills/IGSkillController.h"

#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/movement/IGMovementController.h"
#include "puzzle/model/records/Skill.h"
#include "puzzle/model/store/ConsumeRecords.h"

#include <algorithm>

namespace game
{
void IGSkillController::AdvanceTime(float)
{
    // The order matters when several records arrive together: an activation resets the skill
    // before a use or a touch is handled, and endings come last.
    ConsumeRecords<RequestActiveSkill>([this](const RequestActiveSkill& request)
                                       { ProcessToActiveSkill(request.ActiveType); });
    ConsumeRecords<RequestUseSkill>([this](const RequestUseSkill&) { ProcessToUseSkill(); });
    ConsumeRecords<ResponseNeedTouchSkill>([this](const ResponseNeedTouchSkill& touch)
                                           { ProcessToTouchSkill(touch.Index); });
    ConsumeRecords<FinishedSkillEffect>([this](const FinishedSkillEffect& effect)
                                        { ProcessToEndSkill(&effect); });
}

void IGSkillController::ClearController()
{
    IGRuleController::ClearController();
    _activeId.clear();
    _skill.reset();
    _isSubSkill = false;
}

// ---- The course of a skill

void IGSkillController::ProcessToActiveSkill(std::string_view activeType)
{
    _activeId = activeType;
    _skill.reset();
    _isSubSkill = false;
    // The id is kept even without a board, but then no effect is requested.
    if (CreatedBoard())
        EngineExtension::CreateEntityData(RequestCharacterSkillEffect(-1, -1));
}

void IGSkillController::ProcessToEndSkill(const FinishedSkillEffect*)
{
    if (!CreatedBoard())
        return;
    // The first call takes this branch, and ProcessToSubSkill calls back with the flag set, so the
    // second call does the ending. One finished effect thus completes both stages at once.
    if (!_isSubSkill)
        return ProcessToSubSkill();
    _activeId.clear();
    SetBoardActive(true);
    EngineExtension::CreateEntityData(FinishedSkill());
}

void IGSkillController::ProcessToSubSkill()
{
    // Must be set before the call below, or the two methods would call each other without end.
    _isSubSkill = true;
    SetBoardActive(false);
    ProcessToEndSkill();
}

void IGSkillController::SetBoardActive(bool active)
{
    // The two calls take opposite values: the controllers sleep while movement is off.
    Engine().SetSleepControllers(!active);
    Engine().MovementController()->SetActiveController(active);
}

// ---- What it does

bool IGSkillController::Act(const SkillData& skill, std::span<const Choice> choices)
{
    // The method is a std::string, so this compares text, not pointers. The first match wins.
    const auto choice = std::ranges::find(choices, skill.Method, &Choice::method);
    if (!CreatedBoard() || choice == choices.end())
        return false;
    // The action takes its own copy of the data, so the routine doesn't depend on the caller's
    // object. True means that it was started, not that it has finished.
    StartRoutine((this->*choice->action)(skill));
    return true;
}

bool IGSkillController::OnNoneTypeSkill(const SkillData& skill)
{
    static constexpr Choice CHOICES[] = {
        {SkillMethodType::SHUFFLE, &IGSkillController::OnUseShuffle},
        {SkillMethodType::TURN, &IGSkillController::OnUsePlusTurn},
    };
    return Act(skill, CHOICES);
}

bool IGSkillController::OnChangeTypeSkill(const SkillData& skill)
{
    // Three methods share one action, which still receives the whole SkillData and can tell them
    // apart by Method.
    static constexpr Choice CHOICES[] = {
        {SkillMethodType::SAME_COLOR, &IGSkillController::Co_ChangeBlockSameColor},
        {SkillMethodType::COLOR, &IGSkillController::Co_ChangeBlockOtherColor},
        {SkillMethodType::PIN, &IGSkillController::Co_ChangeSpecialBlock},
        {SkillMethodType::ROCKET, &IGSkillController::Co_ChangeSpecialBlock},
        {SkillMethodType::BOMB, &IGSkillController::Co_ChangeSpecialBlock},
    };
    return Act(skill, CHOICES);
}

bool IGSkillController::OnRemoveTypeSkill(const SkillData& skill)
{
    // Here "none" is a real method that removes random blocks, unlike in the other tables, where
    // it isn't listed and gives false.
    static constexpr Choice CHOICES[] = {
        {SkillMethodType::NONE, &IGSkillController::OnUseRandomBlockRemove},
        {SkillMethodType::COLOR, &IGSkillController::OnUseSameTypeRemove},
        {SkillMethodType::SAME_COLOR, &IGSkillController::OnUseSameTypeRemove},
        {SkillMethodType::LINER, &IGSkillController::OnUseLinerRemove},
        {SkillMethodType::SQUARE, &IGSkillController::OnUseSquareShapeRemove},
        {SkillMethodType::X, &IGSkillController::OnUseXShapeRemove},
    };
    return Act(skill, CHOICES);
}

bool IGSkillController::OnCreateTypeSkill(const SkillData& skill)
{
    // A method outside this table, such as "bomb", starts nothing and returns false.
    static constexpr Choice CHOICES[] = {
        {SkillMethodType::ROCKET, &IGSkillController::OnUseSpecialBlock},
        {SkillMethodType::PIN_ROCKET_H, &IGSkillController::OnUseSpecialBlock},
        {SkillMethodType::BOMB_ROCKET, &IGSkillController::OnUseSpecialBlock},
    };
    return Act(skill, CHOICES);
}
}
