#pragma once

#include "puzzle/hud/IGBaseUI.h"

namespace game
{
// Warns around the whole screen while the player has less than 20 seconds.
class IGBlitzAlertUI final : public IGBaseUI
{
public:
    static constexpr IGBaseUIAttribute ATTRIBUTE{"Prefab/InGame/UI/Blitz/IGBlitzAlertUI"};

    void Refresh(int seconds) {}
};
}
