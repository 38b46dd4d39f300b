#pragma once

#include "puzzle/hud/IGBaseUI.h"

namespace platform
{
class Canvas;
}

namespace game
{
// Holds the pictures of characters that cut in when they use a skill, just above the HUD.
class IGSkillCharacterUI final : public IGBaseUI
{
public:
    static constexpr IGBaseUIAttribute ATTRIBUTE{"Prefab/InGame/UI/IGSkillCharacterUI"};

    void PrevOpen() override;

private:
    platform::Ref<platform::Canvas> _canvas;
};
}
