/*
 * Shows the attack points as a gauge, a percentage and an animation, and hands a click on their
 * button to BlitzManager. Refresh ties up the callbacks and empties the gauge, after which
 * UpdateAttackPointView does the work for each new value. The gauge's own fill serves as the
 * memory of the last value, so changing it elsewhere also changes which animation comes next.
 */
#include "versus/hud/IGBlitzBottomUI.h"

#include "framework/ui/controls/PointerClickChecker.h"
#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/ports/TutorialPort.h"
#include "puzzle/view/Sounds.h"
#include "versus/hud/targets/AnimAttackPointButton.h"
#include "versus/hud/targets/QuickTargetButton.h"
#include "versus/match/BlitzManager.h"
#include "versus/match/rules/BlitzConfig.h"

#include <algorithm>

namespace game
{
FIELDS(IGBlitzBottomUI, QuickTarget, BTN_AttackPoint, ANIM_AttackPoint, IMG_AttackPointGauge, TXT_AttackPoint,
       Sprite_GaugeYello, Sprite_GaugeGreen)

namespace
{
constexpr float HALF = 0.5f;
}

// Without a stage, or without mission targets in it, the bar keeps its old state and gets no
// callbacks.
void IGBlitzBottomUI::Refresh(const StageData* stage)
{
    if (!stage || !FindMissionTargets(*stage))
        return;
    ANIM_AttackPoint->OnChangeSprite = [this] { ShowGaugeColor(); };
    BTN_AttackPoint->OnPointerClickDelegate = [](const std::string&)
    { BlitzManager::Instance().UseAttackPoint(); };
    IMG_AttackPointGauge->SetFillAmount(0); // Else it would look as if he had spent them.
    ResetAttackPointView();
}

// The board lies where it would on the design's screen, whose lower edge is the world's 0.
void IGBlitzBottomUI::StayByBoard()
{
    // With the parent's lower edge at -200 the bar is lifted by 200. With an edge at 0 or above,
    // max leaves it where it is.
    const float edge = platform::UiRect::On(*GetObject().Parent()).WorldArea().y;
    platform::UiRect::On(GetObject()).SetAnchoredPosition({0, std::max(0.f, -edge)});
}

// ---- Attack points

void IGBlitzBottomUI::ShowGaugeColor()
{
    IMG_AttackPointGauge->sprite =
        IMG_AttackPointGauge->FillAmount() < HALF ? Sprite_GaugeYello : Sprite_GaugeGreen;
}

// Compares the fill before and after to choose the animation. From 0.4 to 0.5 it crosses the half
// and plays Complete1, from 1 to 0.2 it has been spent and plays Complete2. From 1 to 0.6 neither
// holds, so it is a plain hit2. The old fill must be read before SetFillAmount overwrites it.
void IGBlitzBottomUI::UpdateAttackPointView(float points)
{
    using enum AnimAttackPointButton::EAttackPointAnim;
    const float shown = std::clamp(points, 0.f, float{BlitzConfig::MAX_ATTACK_POINT});
    const float before = IMG_AttackPointGauge->FillAmount();
    const float now = shown / BlitzConfig::MAX_ATTACK_POINT;
    IMG_AttackPointGauge->SetFillAmount(now);
    TXT_AttackPoint->text = platform::Format("{0:0}%", shown);
    // A hidden button gets its colour and text, but no sound or animation.
    if (!BTN_AttackPoint->IsActive())
        return ShowGaugeColor();

    const int percent = static_cast<int>(shown);
    // Neither this case nor the next sets the colour: that is left to OnChangeSprite, which
    // Refresh has tied to ShowGaugeColor.
    if (before >= 1 && now < HALF)
    {
        PlaySfx("sfx_point_time_recovery");
        ANIM_AttackPoint->PlayAnim(percent, IGBlitzBottomUI_Complete2);
    }
    else if (before < HALF && now >= HALF)
    {
        PlaySfx("sfx_point_charge");
        ANIM_AttackPoint->PlayAnim(percent, IGBlitzBottomUI_Complete1);
    }
    else
    {
        ShowGaugeColor();
        ANIM_AttackPoint->PlayAnim(percent, now > HALF ? IGBlitzBottomUI_hit2 : IGBlitzBottomUI_hit);
    }
}

platform::Vec2 IGBlitzBottomUI::AttackPointPos() const
{
    return BTN_AttackPoint->GetObject().WorldPosition();
}

// ---- Lessons

void IGBlitzBottomUI::SetTutoUI()
{
    // VERSUS_LESSON hides targets and points, ATTACK_LESSON and BOMB_LESSON just the points.
    // Otherwise both are shown.
    const TutorialPort& tutorial = TutorialPort::Current();
    const bool hasTargets = !tutorial.IsPlaying(TutorialPort::VERSUS_LESSON);
    const bool hasPoints = hasTargets && !tutorial.IsPlaying(TutorialPort::ATTACK_LESSON) &&
                           !tutorial.IsPlaying(TutorialPort::BOMB_LESSON);
    QuickTarget->GetObject().SetActive(hasTargets);
    BTN_AttackPoint->GetObject().SetActive(hasPoints);
    ANIM_AttackPoint->GetObject().SetActive(hasPoints);
}

void IGBlitzBottomUI::TutoTOG_TopAddListener()
{
    QuickTarget->GetButton(EBlitzQuickTarget::TOP)->ListenToClicks();
}
}
