#pragma once

#include "puzzle/effects/IGBaseEffect.h"

namespace game
{
// Attack points fly from their button to the player's clock, and become time.
class IGBlitzHealEffect final : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect(platform::Vec2 from);
};
}
