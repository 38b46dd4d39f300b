#pragma once

#include "puzzle/effects/cameras/IGCameraEffect.h"

namespace game
{
// The board shakes, as hard as the type of a ShowCameraShakeEX says.
class IGCameraShakeEXEffect : public IGCameraEffect
{
public:
    platform::Routine Co_PlayEffect(uint8_t type);
};
}
