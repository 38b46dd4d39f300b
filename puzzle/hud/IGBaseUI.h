#pragma once

#include "puzzle/view/IGBaseAnimationObject.h"

namespace game
{
// A part of the HUD. A hidden one plays nothing, and reports at once that it is done.
class IGBaseUI : public IGBaseAnimationObject
{
public:
    using Callback = std::function<void()>;

    // One of the part's own EAnimationState.
    void PlayAnimator(int state, Callback complete = {});
    virtual void PlayAnimator(std::string_view name, Callback complete, std::function<void(int)> trigger = {});

protected:
    virtual platform::Routine Co_PlayAnimator(int state, Callback complete) { co_return; }
};
}
