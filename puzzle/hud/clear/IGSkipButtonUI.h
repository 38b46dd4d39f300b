#pragma once

#include "puzzle/hud/IGBaseUI.h"

namespace game
{
// A button over the whole screen that skips the bonus time, once a game.
class IGSkipButtonUI final : public IGBaseUI
{
public:
    static constexpr IGBaseUIAttribute ATTRIBUTE{"Prefab/InGame/UI/IGSkipButtonUI"};

    enum EAnimationState
    {
        NONE,
        SHOW,
        HIDE,
        ACTIVE, // The button was pressed. It posts SkipBonusTime after its clip, and never completes.
    };

    void PrevOpen() override;

private:
    platform::Routine Co_PlayAnimator(int state, Completion completion) override;
    void Skip();

    platform::Ref<platform::Button> _btnSkip;
};
}
