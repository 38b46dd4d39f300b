#pragma once

#include "puzzle/hud/IGBaseUI.h"

namespace game
{
// The celebration of a cleared stage, over all else of the HUD. The effects of the clear play its clips.
class IGClearAnimationUI final : public IGBaseUI
{
public:
    static constexpr IGBaseUIAttribute ATTRIBUTE{.Path = "Prefab/InGame/UI/IGClearAnimationUI",
                                                 .IsCanvasRenderer = false};

    void OnCreated() override;
};
}
