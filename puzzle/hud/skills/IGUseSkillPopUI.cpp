/*
 * Shows a text and an exit button while a skill's target is chosen. The exit button doesn't hide
 * the panel itself: it ends the choice and creates a HideUseSkillPopUI entity, while hiding is
 * done by the HIDE state.
 */
#include "puzzle/hud/skills/IGUseSkillPopUI.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "puzzle/model/records/Skill.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/store/IGEntityManager.h"

namespace game
{
FIELDS(IGUseSkillPopUI, _txtScript, _btnExit)

void IGUseSkillPopUI::OnCreated()
{
    IGBaseUI::OnCreated();
    _btnExit->Clicks().Subscribe(*this,
                                 [](platform::Button*)
                                 {
                                     // Removed first, so that whatever handles the entity finds
                                     // the choice already over.
                                     IGData::State::RemoveState(IGData::State::SELECT_SKILL);
                                     EngineExtension::CreateEntityData(HideUseSkillPopUI{});
                                 });
}

void IGUseSkillPopUI::SetScriptText(std::string text)
{
    _txtScript->text = std::move(text);
}

platform::Routine IGUseSkillPopUI::Co_PlayAnimator(int state, Completion)
{
    if (state == SHOW)
        PlayAnimator("UI_Skill_01_In_01");
    else if (state == HIDE)
        Hide();
    co_return;
}
}
