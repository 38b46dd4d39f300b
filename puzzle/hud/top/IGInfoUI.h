#pragma once

#include "puzzle/hud/IGBaseUI.h"

namespace game
{
// A label with the level.
class IGInfoUI final : public IGBaseUI
{
public:
    static constexpr IGBaseUIAttribute ATTRIBUTE{"Prefab/InGame/UI/IGInfoUI"};

    enum EAnimationState
    {
        NONE,
        PLAY_INTRO_ANIMATION,
    };

    // ---- Given by the interface, not used by the game
    void Refresh(int level);

private:
    platform::Routine Co_PlayAnimator(int state, Completion completion) override;

    platform::Ref<platform::Label> _txtStageNum;
};
}
