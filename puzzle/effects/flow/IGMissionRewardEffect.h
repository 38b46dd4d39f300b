#pragma once

#include "puzzle/effects/IGBaseEffect.h"

namespace game
{
class IGClearRewardUI;

// Shows the rewards of a clear for as long as they play.
// Given by the interface, not used by the game.
class IGMissionRewardEffect : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect(IGClearRewardUI* rewards);
};
}
