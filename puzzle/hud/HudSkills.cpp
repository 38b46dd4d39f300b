// The skill button, and the marks while a skill is aimed.
#include "puzzle/hud/IGUIController.h"

#include "puzzle/effects/IGEffectController.h"
#include "puzzle/effects/items/IGGuideDestroyableBlockObjectEffect.h"
#include "puzzle/effects/skills/IGSkillFocusEffect.h"
#include "puzzle/hud/overlays/IGBlindUI.h"
#include "puzzle/hud/skills/IGSkillUI.h"
#include "puzzle/hud/skills/IGUseSkillPopUI.h"
#include "puzzle/model/records/Skill.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/store/ConsumeRecords.h"

namespace game
{
void IGUIController::HandleSkillButtonRecords()
{
    ConsumeRecords<ChargeSkill>(
        [this](const ChargeSkill& charge)
        {
            // The charge is consumed even when there is no button, so it is not saved up for one
            // that appears later.
            if (UserSkillUI)
                UserSkillUI->ChargeGauge(charge.Amount);
        });
    ConsumeRecords<ClickSkillUI>();
    // Charges are taken before this, so a charge that arrives in the same frame as the end of a
    // skill is wiped by the reset.
    if (ConsumeRecords<FinishedSkill>() > 0)
        ProcessToSkillEnd();
}

void IGUIController::ProcessToSkillEnd()
{
    if (UserSkillUI)
        UserSkillUI->ResetGauge();
    // Done even without a button, or the game would go on in the state of choosing a target.
    IGData::State::RemoveState(IGData::State::SELECT_SKILL);
}

void IGUIController::HandleSkillTargetRecords()
{
    if (ConsumeRecords<ShowUseSkillPopUI>() > 0)
        ProcessShowUseSkillPopUI();
    // Hiding comes after showing, so if both are asked for in one frame, the hiding has the last
    // word.
    if (ConsumeRecords<HideUseSkillPopUI>() > 0)
        ProcessHideUseSkillPopUI();
    // Old marks go before new focus requests are read. In the other order, a focus requested in
    // this same frame would be removed at once.
    if (ConsumeRecords<RequestCharacterSkillEffect>() > 0)
        RemoveTargetMarks();
    ConsumeRecords<RequestSkillFocusEffect>([this](const RequestSkillFocusEffect& focus)
                                            { ProcessShowSkillFocusEffect(focus); });
    ConsumeRecords<ShowSkillCastEffect>();
}

void IGUIController::ProcessShowSkillFocusEffect(const RequestSkillFocusEffect& focus)
{
    // A running focus effect is given the new target instead of being joined by a second one.
    if (auto* shown = Effects().FindEffect<IGSkillFocusEffect>())
        shown->SetEffect(focus);
    else
        Effects().ShowEffect<IGSkillFocusEffect>(nullptr, {}, focus);
}

void IGUIController::ProcessShowUseSkillPopUI()
{
    // As the record is already consumed, a request that meets an active effect is lost, not
    // delayed.
    if (Effects().ActivedEffectCount() > 0)
        return;
    _blindUI->Show();
    if (SkillPopUI)
    {
        SkillPopUI->Show();
        SkillPopUI->PlayAnimator(IGUseSkillPopUI::SHOW);
    }
    Effects().ShowEffect<IGGuideDestroyableBlockObjectEffect>(nullptr, {});
}

void IGUIController::ProcessHideUseSkillPopUI()
{
    _blindUI->Hide();
    // Nothing here deactivates the pop-up; it only plays its closing state.
    if (SkillPopUI)
        SkillPopUI->PlayAnimator(IGUseSkillPopUI::HIDE);
    RemoveTargetMarks();
}

void IGUIController::RemoveTargetMarks()
{
    // The item guide shows this same type of effect, so its marks would go too.
    Effects().RemoveEffect<IGGuideDestroyableBlockObjectEffect>();
    Effects().RemoveEffect<IGSkillFocusEffect>();
}
}
