#pragma once

#include "platform/draw/pictures/Sprite.h"
#include "puzzle/hud/IGBaseUI.h"
#include "versus/hud/targets/QuickTargetController.h"

namespace game
{
class AnimAttackPointButton;
class PointerClickChecker;
struct StageData;

// The bar below the board: whom attacks hit, and the attack points.
class IGBlitzBottomUI final : public IGBaseUI
{
public:
    static constexpr IGBaseUIAttribute ATTRIBUTE{"Prefab/InGame/UI/Blitz/IGBlitzBottomUI"};

    platform::Ref<QuickTargetController> QuickTarget;

    void Refresh(const StageData* stage);
    void StayByBoard(); // also on a tall screen
    void UpdateAttackPointView(float points);
    void ResetAttackPointView() { UpdateAttackPointView(0); }
    platform::Vec2 AttackPointPos() const; // of their button, in the world
    void SetTutoUI();                      // what a lesson doesn't need yet is hidden
    void TutoTOG_TopAddListener();         // a lesson gives the button back

private:
    void ShowGaugeColor();

    platform::Ref<PointerClickChecker> BTN_AttackPoint;
    platform::Ref<AnimAttackPointButton> ANIM_AttackPoint;
    platform::Ref<platform::Picture> IMG_AttackPointGauge;
    platform::Ref<platform::Label> TXT_AttackPoint;
    platform::Sprite Sprite_GaugeYello;
    platform::Sprite Sprite_GaugeGreen;
};
}
