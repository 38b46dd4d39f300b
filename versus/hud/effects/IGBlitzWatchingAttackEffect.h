#pragma once

#include "versus/hud/effects/ShotEffect.h"

namespace game
{
// Two others hit each other.
class IGBlitzWatchingAttackEffect final : public ShotEffect
{
public:
    platform::Routine Co_PlayEffect(std::string fromId, std::string targetId);
};
}
