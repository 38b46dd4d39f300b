#pragma once

#include "puzzle/effects/IGBaseEffect.h"

namespace platform
{
class Camera;
}

namespace game
{
// The base of effects that show the board through the camera in one of their pieces. The board's own
// camera rests meanwhile, and stays where it is: touches are read through it.
class IGCameraEffect : public IGBaseEffect
{
public:
    void Dispose() override;

protected:
    // None, and nothing changes, when the piece has no camera.
    platform::Camera* LookThrough(const EffectPiece& piece);

private:
    platform::Ref<platform::Camera> _boardCamera; // Set while the board's camera rests.
};
}
