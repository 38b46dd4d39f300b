/*
 * Zooms two cameras together while a clip plays, each step set off by a numbered event of the
 * clip. OnCreated fits both cameras to the screen and keeps their sizes; ending or clearing the
 * effect stops the tweens and restores those sizes.
 */
#include "puzzle/view/looks/specials/BlockSpecial5L5LCameraAnimation.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/effects/Effector.h"
#include "platform/draw/Camera.h"
#include "platform/scene/template/Fields.h"
#include "puzzle/model/EConfig.h"

namespace game
{
using platform::Camera;
using platform::Tween;

FIELDS(BlockSpecial5L5LCameraAnimation, _backCamera, _frontCamera)

namespace
{
struct ZoomStep
{
    float scale; // A share of what the cameras show.
    float seconds;
};
// Ordered by the number of the clip's event: creep in, throb twice, settle.
constexpr ZoomStep STEPS[] = {{0.96f, 1.2f},  {1.1f, 0.08f}, {0.96f, 0.08f}, {1.1f, 0.08f},
                              {0.96f, 0.08f}, {1.01f, 0.2f}, {1, 0.24f}};

// Changes the camera and returns the size that results, which is later the one to go back to.
float Fit(Camera& camera)
{
    ProjectExtensions::SetResolution(camera, EConfig::Screen::RESOLUTION_WIDTH,
                                     EConfig::Screen::RESOLUTION_HEIGHT);
    return camera.size;
}
}

void BlockSpecial5L5LCameraAnimation::OnCreated()
{
    IGBaseAnimationObject::OnCreated();
    _backCameraOrthoSize = Fit(*_backCamera);
    _frontCameraOrthoSize = Fit(*_frontCamera);
}

// It may be given back in the middle of a zoom.
void BlockSpecial5L5LCameraAnimation::Clear()
{
    IGBaseAnimationObject::Clear();
    EndZoom();
}

platform::Routine BlockSpecial5L5LCameraAnimation::Co_PlayEffect()
{
    // The size is copied once, so steps do not build on each other: from 10, event 1 leads to 11
    // and event 2 to 9.6.
    const auto onTrigger = [this, size = _backCamera->size](int state)
    {
        // Event numbers outside 0 to 6 have no step and are ignored.
        if (state >= 0 && state < std::ssize(STEPS))
            Zoom(size * STEPS[state].scale, STEPS[state].seconds);
    };
    Effector().PlayAnimation("FX_block_special4_camera1", {}, onTrigger);
    co_await platform::Seconds(GetCurrentAnimatorLength());
    EndZoom();
}

void BlockSpecial5L5LCameraAnimation::SetResolutionCameraToOrigin()
{
    _backCamera->size = _backCameraOrthoSize;
    _frontCamera->size = _frontCameraOrthoSize;
}

void BlockSpecial5L5LCameraAnimation::Zoom(float size, float seconds)
{
    // Both cameras head for the same size, each from where it is now.
    for (Camera* camera : {_backCamera.Get(), _frontCamera.Get()})
    {
        _tweenList.push_back(
            Tween::Number(camera->size, size, seconds, [camera](float now) { camera->size = now; })
                .SetEase(platform::Ease::LINEAR)
                .SetOwner(camera->GetObject()));
    }
}

void BlockSpecial5L5LCameraAnimation::EndZoom()
{
    // The list is emptied first, so a second call finds no tweens to kill.
    for (const Tween& tween : std::exchange(_tweenList, {}))
        tween.Kill();
    // Must follow the kills, or a running tween would overwrite the restored size.
    SetResolutionCameraToOrigin();
}
}
