#pragma once

#include "puzzle/hud/IGBaseUI.h"
#include "versus/hud/targets/QuickTargetController.h"

namespace game
{
struct StageData;

// The bar below the board: whom attacks hit, and the attack points.
class IGBlitzBottomUI final : public IGBaseUI
{
public:
    static constexpr IGBaseUIAttribute ATTRIBUTE{"Prefab/InGame/UI/Blitz/IGBlitzBottomUI"};

    platform::Ref<QuickTargetController> QuickTarget;

    void Refresh(const StageData* stage) {}
    void UpdateAttackPointView(float points) {}
    void ResetAttackPointView() { UpdateAttackPointView(0); }
    void SetTutoUI() {}              // what a lesson doesn't need yet is hidden
    void TutoTOG_TopAddListener() {} // a lesson gives the button back
};
}
