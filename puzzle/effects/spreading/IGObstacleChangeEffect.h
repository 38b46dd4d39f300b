#pragma once

#include "puzzle/effects/IGBaseEffect.h"

namespace game
{
// All obstacles of one type go to a step, each in a cloud of foam.
class IGObstacleChangeEffect final : public IGBaseEffect
{
public:
    // True for a change to that step or a later one.
    static bool IsPlaying(const IGEffectController& effects, uint8_t type, uint8_t step);

    platform::Routine Co_PlayEffect(uint8_t type, uint8_t step);

private:
    uint8_t _type = 0;
    uint8_t currentStep = 0;
};
}
