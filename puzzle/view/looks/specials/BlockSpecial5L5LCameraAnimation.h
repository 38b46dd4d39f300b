#pragma once

#include "platform/motion/Tween.h"
#include "puzzle/view/IGBaseAnimationObject.h"

#include <vector>

namespace platform
{
class Camera;
}

namespace game
{
// The cameras through which two mirror balls are seen to join. The events of its clip make them zoom.
class BlockSpecial5L5LCameraAnimation : public IGBaseAnimationObject
{
public:
    platform::Camera& BackCamera() const { return *_backCamera; }

    platform::Routine Co_PlayEffect();
    void SetResolutionCameraToOrigin();

    void OnCreated() override;
    void Clear() override;

    // ---- Given by the interface, not used by the game
    platform::Camera& FrontCamera() const { return *_frontCamera; }

private:
    void Zoom(float size, float seconds);
    void EndZoom();

    platform::Ref<platform::Camera> _backCamera;
    platform::Ref<platform::Camera> _frontCamera;
    float _backCameraOrthoSize = 0;
    float _frontCameraOrthoSize = 0;
    std::vector<platform::Tween> _tweenList;
};
}
