/*
 * Plays the hit and the burst of a crate together and posts the trigger at once. At the burst's
 * own trigger the rockets are requested, and the completion follows when the rest of the burst is
 * over. The last layer also tilts the camera. The flights themselves are played by
 * IGRemoveRangeEffect, which gets one request for each target.
 */
#include "puzzle/effects/obstacles/IGRocketBoxEffect.h"

#include "framework/core/text/ProjectExtensions.h"
#include "platform/draw/Camera.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/model/EConfig.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/view/ESortingLayer.h"

namespace game
{
using platform::Routine;
using platform::Seconds;

Routine IGRocketBoxEffect::Co_Remove()
{
    const bool isLast = IsLastLayer();
    DrawHit();
    const ClipTimes burst = DequeueAt(IGResources::FX_OBSTACLE_TYPE_ROCKET_BOX, Target().Index())
                                .Play("FX_obstacle_rocketbox1_remove3");
    if (isLast)
        TiltCamera();
    PostTrigger(Target());
    co_await Seconds(burst.trigger);
    // Does not ask for isLast: the list of targets alone decides, and an empty one launches
    // nothing.
    LaunchRockets();
    co_await Seconds(burst.AfterTrigger());
    PostComplete(Target(), isLast);
}

void IGRocketBoxEffect::TiltCamera()
{
    const EffectPiece tilt = Dequeue(IGResources::FX_CAMERA_TILT_EX);
    if (!tilt)
        return;
    // The tilt brings a camera of its own, which has to be set to the game's resolution.
    if (auto* camera = tilt.GetObject()->GetInChildren<platform::Camera>())
        ProjectExtensions::SetResolution(*camera, EConfig::Screen::RESOLUTION_WIDTH,
                                         EConfig::Screen::RESOLUTION_HEIGHT);
    // Lines the tilt up with the HUD's camera. If there is none, the piece stays where it is.
    if (const platform::Camera* hud = Mono().FindCamera(ESortingLayer::L_INGAME_UI))
        tilt.SetPosition(hud->GetObject().Position());
    tilt.Play("camera_tilt_EX");
}

void IGRocketBoxEffect::LaunchRockets() const
{
    constexpr uint8_t ROCKET = EBlockObjectTypeValue::Special::SPECIAL_22;
    // The box's index as StartIndex marks the target as reserved. ROCKET as CombineTypeValue keeps
    // the rocket to its one cell, since any other value would open a further range there.
    for (const int cell : ProjectileTargets())
        EngineExtension::CreateEntityData(RequestRemoveRangeEffect{.StartIndex = Target().Index(),
                                                                   .TargetIndex = cell,
                                                                   .TypeValue = ROCKET,
                                                                   .CombineTypeValue = ROCKET});
}
}
