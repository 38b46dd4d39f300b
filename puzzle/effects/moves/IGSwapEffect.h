#pragma once

#include "puzzle/effects/IGBaseEffect.h"

namespace game
{
// The streak that a swap leaves.
class IGSwapEffect : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect(int from, int to);
};
}
