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
    void StayByBoard(); // A tall screen has more room below the board.
    void UpdateAttackPointView(float points);
    void ResetAttackPointView() { UpdateAttackPointView(0); }
    platform::Vec2 AttackPointPos() const; // The place of their button in the world.
    void SetTutoUI();                      // Hides what the present lesson doesn't need yet.

    // ---- Given by the interface, not used by the game
    void TutoTOG_TopAddListener(); // A lesson gives its button back to the player.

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
