#pragma once

#include "puzzle/effects/IGRemovalEffect.h"

namespace game
{
// A macaron loses a layer.
class IGHoneyBlockEffect : public IGRemovalEffect
{
    platform::Routine Co_Remove() override;
};
}
