#pragma once

#include "puzzle/hud/IGBaseUI.h"

namespace platform
{
class Skeleton;
}

namespace game
{
// The banner of a shuffle. It hides itself when its skeleton has played.
class IGShuffleUI final : public IGBaseUI
{
public:
    static constexpr IGBaseUIAttribute ATTRIBUTE{"Prefab/InGame/UI/IGShuffleUI"};

    enum EAnimationState
    {
        NONE,
        SHOW,
        HIDE,
    };

    void PrevOpen() override;
    void SetText(bool isBySkill);

private:
    platform::Routine Co_PlayAnimator(int state, Completion completion) override;

    platform::Ref<platform::Label> _txtMain;
    platform::Ref<platform::Skeleton> _spineRoot;
};
}
