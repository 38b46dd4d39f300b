#pragma once

#include "puzzle/hud/IGBaseUI.h"

namespace game
{
// Skips the bonus time.
class IGSkipButtonUI : public IGBaseUI
{
public:
        static constexpr int NONE = 0;
        static constexpr int SHOW = 1;
        static constexpr int HIDE = 2;
        static constexpr int ACTIVE = 3;

protected:
    platform::Routine Co_PlayAnimator(int state, Callback complete) override
    {
        if (complete)
            complete();
        co_return;
    }
};
}
