#pragma once

#include "puzzle/effects/IGBaseEffect.h"

namespace game
{
// The moment in which a character cuts in. It shows nothing, and holds the board for one frame.
// Given by the interface, not used by the game.
class IGSkillCharacterEffect : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect() { co_await platform::NextFrame(); }
};
}
