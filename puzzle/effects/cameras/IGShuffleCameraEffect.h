#pragma once

#include "puzzle/effects/cameras/IGCameraEffect.h"

namespace game
{
// The board bounces towards the player and back.
// Given by the interface, not used by the game.
class IGShuffleCameraEffect : public IGCameraEffect
{
public:
    platform::Routine Co_PlayEffect();
};
}
