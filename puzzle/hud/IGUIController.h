#pragma once

#include "puzzle/effects/controllers/IGViewController.h"

namespace platform
{
class Camera;
}

namespace game
{
// The HUD around the board. It has no parts yet, and only gives the rules the answers that they wait for.
class IGUIController : public IGViewController
{
public:
    void AdvanceTime(float deltaTime) override;

    void SetRenderCamera(platform::Camera* camera) { _renderCamera = camera; }
    platform::Camera* RenderCamera() const { return _renderCamera; }

private:
    platform::Camera* _renderCamera = nullptr;
};
}
