#pragma once

#include "puzzle/hud/IGBaseUI.h"

namespace game
{
// A speech box with an arrow, as the skill button has one. All that it shows is in its template.
class IGTextFieldUI final : public IGBaseUI
{
public:
    static constexpr IGBaseUIAttribute ATTRIBUTE{"Prefab/InGame/UI/IGTextFieldUI"};
};
}
