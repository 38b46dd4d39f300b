/*
 * Turns numbers of removed blocks into a charge and shows it as a gauge, a percentage and effects.
 * ChargeGauge raises the count at once, then a routine lets the picture catch up with it; at a
 * full charge the same routine goes on to coax the player until the charge is spent. A press on a
 * gauge that isn't full only shows the percentage, while a press on a full one creates a
 * ClickSkillUI entity and leaves the charge as it is. Emptying the gauge is left to ResetGauge or
 * Refresh.
 */
#include "puzzle/hud/skills/IGSkillUI.h"

#include "framework/ui/effects/Effector.h"
#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/Random.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "puzzle/hud/skills/IGTextFieldUI.h"
#include "puzzle/model/records/Skill.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/view/Sounds.h"

namespace game
{
using platform::Routine;
using platform::Seconds;

FIELDS(IGSkillUI, _txtSkillRatio, _fxSkillRatio, _fxHand, _fxFrontGauge, _fxBackGauge, _fxButton, _textUI,
       _imgGauge, _rtEquipSkills, _btnSkill)

namespace
{
void ShowPlaying(Effector& effect, std::string_view clip)
{
    effect.GetObject().SetActive(true);
    effect.PlayAnimator(clip);
}
}

void IGSkillUI::OnCreated()
{
    IGBaseUI::OnCreated();
    _fxHand->GetObject().SetActive(false);
    _btnSkill->Clicks().Subscribe(*this, [this](platform::Button*) { OnClickSkill(); });
}

void IGSkillUI::Refresh(uint8_t characterType)
{
    _characterType = characterType;
    // The count must be zeroed before the text is written, because the text is worked out from the
    // count.
    Discharge();
    UpdateSkillRatioText();
    _textUI->Hide();
    _fxButton->GetObject().SetActive(false);
    for (const auto& mark : _rtEquipSkills)
        mark->SetActive(false);
}

void IGSkillUI::Clear()
{
    _fxHand->GetObject().SetActive(false);
    IGBaseUI::Clear();
}

Routine IGSkillUI::Co_PlayAnimator(int state, Completion)
{
    if (state == PLAY_INTRO_ANIMATION)
        _fxButton->GetObject().SetActive(true);
    co_return;
}

void IGSkillUI::OnClickSkill()
{
    // A full charge is 10,000 / 10,000, which is exactly 1, so no tolerance is needed; 9,900 gives
    // 0.99 and counts as not full.
    if (Ratio() < 1)
    {
        UpdateSkillRatioText();
        ShowPlaying(*_fxSkillRatio, "UI_skill_guide1");
    }
    else if (IGData::State::IsTouchableToUI())
    {
        EngineExtension::CreateEntityData(ClickSkillUI{});
    }
}

// ---- The gauge

void IGSkillUI::ChargeGauge(int removedBlocks)
{
    // Blocks removed while the button is inactive or full are dropped, not saved for later.
    // Leaving early when full also keeps the waiting animation from being restarted.
    if (!IsActive() || Ratio() >= 1)
        return;
    // One block adds 100 of 10,000, so a hundred blocks fill the gauge. From 9,900, three blocks
    // would give 10,200, which is cut to 10,000 to keep the ratio at 1 or less.
    _currRemovedCount =
        std::min(_currRemovedCount + removedBlocks * Config::CONVERT_RATIO_COUNT, Config::CHARGE_MAX_COUNT);
    // An earlier fill must stop first, or two routines would push the same picture. The new one
    // goes on from wherever the picture stands.
    StopRoutines();
    StartRoutine(Co_ChargeGauge());
}

void IGSkillUI::ResetGauge()
{
    // Stopped before the gauge is emptied: a fill that still ran holds its own target and would
    // raise the picture again.
    StopRoutines();
    _fxButton->PlayAnimator("UI_skill_button1_idle1");
    Discharge();
    for (game::Effector* effect : {_fxFrontGauge.Get(), _fxBackGauge.Get(), _fxHand.Get()})
        effect->GetObject().SetActive(false);
}

void IGSkillUI::Discharge()
{
    _currRemovedCount = 0;
    _imgGauge->SetFillAmount(0);
}

// A whole gauge would fill in a second.
Routine IGSkillUI::Co_ChargeGauge()
{
    // Fixed for this run; a later charge starts a new routine with a higher target.
    const float target = Ratio();
    UpdateSkillRatioText();
    while (_imgGauge->FillAmount() < target)
    {
        // Going from 0.25 to 0.5 takes about a quarter of a second. The cut at the target prevents
        // an overshoot and lets the loop end.
        _imgGauge->SetFillAmount(std::min(_imgGauge->FillAmount() + platform::Time::Delta(), target));
        co_await platform::NextFrame();
    }
    if (Ratio() < 1)
    {
        _fxButton->PlayAnimator("UI_skill_button1_shake1");
        _fxFrontGauge->GetObject().SetActive(true);
        co_return;
    }
    FullGaugeCharge();
    PlaySfx("skill_fullcharge");
    co_await Co_PlayWaitTimeAnimation();
}

void IGSkillUI::FullGaugeCharge()
{
    _fxButton->PlayAnimator("UI_skill_button1_charge1");
    ShowPlaying(*_fxBackGauge, "UI_FX_skill_button_back1_on1");
    ShowPlaying(*_fxFrontGauge, "UI_FX_skill_button_front1_on1");
}

// While the gauge is full the button jumps now and then, and sometimes a hand points at it.
Routine IGSkillUI::Co_PlayWaitTimeAnimation()
{
    constexpr float PAUSE = 2;
    constexpr float JUMP_TIME = 1;
    while (true)
    {
        co_await Seconds(PAUSE);
        // Asked after each pause, so the loop ends by itself once the charge is gone.
        if (Ratio() < 1)
            co_return;
        // No jumping while the player is choosing a target; the loop goes back to the pause, so it
        // doesn't spin.
        if (IGData::State::HasState(IGData::State::SELECT_SKILL))
            continue;
        _fxButton->PlayAnimator("UI_skill_button1_jump1");
        co_await Seconds(JUMP_TIME);
        // Drawn anew after each jump, so a hand that is showing may also vanish here.
        _fxHand->GetObject().SetActive(platform::Random::ForLooks().Range(0, 2) == 0);
    }
}

Routine IGSkillUI::Co_PlayIncreaseGaugeAnimation(Completion completion)
{
    // Blocks presses from here on. The completion runs at once and doesn't wait for the sound.
    _btnSkill->takesInput = false;
    PlaySfx("skill_fullcharge");
    if (completion)
        completion();
    co_return;
}

void IGSkillUI::UpdateSkillRatioText()
{
    // A charge of 2,500 gives 0.25 and reads 25%.
    _txtSkillRatio->text = platform::Format("{0:##0}%", Ratio() * 100);
}

// ---- The button

platform::Vec2 IGSkillUI::GetCenterPosition() const
{
    return _fxButton->GetObject().WorldPosition();
}

float IGSkillUI::GetAnimatorLength(std::initializer_list<std::string_view> names) const
{
    // Adds the clips up as if played one after another; an empty list gives 0.
    float length = 0;
    for (const std::string_view name : names)
        length += _fxButton->GetAnimatorLength(name);
    return length;
}

float IGSkillUI::GetCurrentAnimatorLength() const
{
    return _fxButton->GetAnimatorLength();
}
}
