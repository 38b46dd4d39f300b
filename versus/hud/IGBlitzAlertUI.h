#pragma once

#include "platform/draw/pictures/Sprite.h"
#include "puzzle/hud/IGBaseUI.h"

#include <array>

namespace game
{
// Warns around the whole screen while the player has less than 20 seconds, and louder in the last five.
class IGBlitzAlertUI final : public IGBaseUI
{
public:
    static constexpr IGBaseUIAttribute ATTRIBUTE{"Prefab/InGame/UI/Blitz/IGBlitzAlertUI"};

    void Refresh(int seconds);
    void Clear() override { Hide(); }

private:
    platform::Ref<platform::Picture> IMG_Alert;
    std::array<platform::Sprite, 2> IMG_Alerts;
};
}
