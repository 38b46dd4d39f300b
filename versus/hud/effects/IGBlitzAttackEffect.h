#pragma once

#include "versus/hud/effects/ShotEffect.h"

namespace game
{
// The player hits an opponent, from a cell of his board.
class IGBlitzAttackEffect final : public ShotEffect
{
public:
    platform::Routine Co_PlayEffect(std::string targetId, int index, bool isMultiple);
};
}
