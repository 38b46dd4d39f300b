#pragma once

#include "puzzle/effects/IGBaseEffect.h"
#include "puzzle/model/TileObject.h"

namespace game
{
// A score in the colour of its block, which is the RefObject.
// Given by the interface, not used by the game.
class IGScoreEffect final : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect(int score);
};
}
