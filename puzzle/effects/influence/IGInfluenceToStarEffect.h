#pragma once

#include "puzzle/effects/IGBaseEffect.h"
#include "puzzle/model/records/Influence.h"

namespace game
{
// A star flies to a piece of road, which becomes a star road.
class IGInfluenceToStarEffect final : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect(RequestInfluenceToStarEffect request);
};
}
