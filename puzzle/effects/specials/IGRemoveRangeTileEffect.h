#pragma once

#include "puzzle/effects/IGBaseEffect.h"
#include "puzzle/model/records/Removal.h"

namespace game
{
// The cells of one ring of a range light up once their blocks have burst.
class IGRemoveRangeTileEffect : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect(RequestRemoveRangeTileEffect request);
};
}
