#pragma once

#include "puzzle/hud/IGBaseUI.h"

namespace game
{
// Dims all that lies behind it.
class IGBlindUI final : public IGBaseUI
{
public:
    static constexpr IGBaseUIAttribute ATTRIBUTE{"Prefab/InGame/UI/IGBlindUI"};

    void SetBlindValue(float alpha);

private:
    platform::Ref<platform::Picture> IMG_Blind;
};
}
