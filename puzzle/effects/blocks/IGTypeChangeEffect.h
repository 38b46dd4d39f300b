#pragma once

#include "puzzle/effects/IGBaseEffect.h"

namespace game
{
struct RequestChangeEffect;

// A block becomes one of another kind, at once.
class IGTypeChangeEffect : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect(RequestChangeEffect request);
};
}
