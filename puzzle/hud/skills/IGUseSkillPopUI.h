#pragma once

#include "puzzle/hud/IGBaseUI.h"

namespace game
{
// Asks the player to choose the target of a skill, or to leave it.
class IGUseSkillPopUI final : public IGBaseUI
{
public:
    static constexpr IGBaseUIAttribute ATTRIBUTE{"Prefab/InGame/UI/IGUseSkillPopUI"};

    enum EAnimationState
    {
        NONE,
        SHOW,
        HIDE,
        USE_SKILL,
    };

    void OnCreated() override;

    // ---- Given by the interface, not used by the game
    void SetScriptText(std::string text);

private:
    platform::Routine Co_PlayAnimator(int state, Completion completion) override;

    platform::Ref<platform::Label> _txtScript;
    platform::Ref<platform::Button> _btnExit;
};
}
