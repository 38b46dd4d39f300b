#pragma once

#include "puzzle/effects/IGBaseEffect.h"

namespace game
{
// The ends of a skip and of a clear have no picture.
// Given by the interface, not used by the game.

class IGMissionSkipEndEffect : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect() { co_return; }
};

class IGMissionClearEndEffect : public IGMissionSkipEndEffect
{
};
}
