#pragma once

#include "puzzle/effects/IGBaseEffect.h"
#include "puzzle/model/records/Influence.h"

namespace game
{
// A cloud flies from one cell to the ground of another.
class IGInfluenceToCloudEffect final : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect(RequestInfluenceToCloudEffect request);
};
}
