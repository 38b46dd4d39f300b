#pragma once

#include "puzzle/effects/IGRemovalEffect.h"

namespace game
{
// A pudding loses its cover, or bursts.
class IGPuddingBlockEffect : public IGRemovalEffect
{
    platform::Routine Co_Remove() override;
};
}
