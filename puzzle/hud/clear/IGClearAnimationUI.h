#pragma once

#include "puzzle/hud/IGBaseUI.h"

namespace game
{
// The banner of a cleared stage.
class IGClearAnimationUI : public IGBaseUI
{
};
}
