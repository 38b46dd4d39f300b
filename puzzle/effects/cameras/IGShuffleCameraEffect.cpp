/*
 * Plays a camera clip whose triggers start zooms of the camera, in four steps that end at its
 * original size.
 */
#include "puzzle/effects/cameras/IGShuffleCameraEffect.h"

#include "framework/ui/effects/Effector.h"
#include "platform/draw/Camera.h"
#include "platform/motion/Tween.h"

namespace game
{
namespace
{
struct Zoom
{
    float share; // A share of the camera's own size.
    float seconds;
};

// Ordered by the number of the clip's trigger.
constexpr Zoom ZOOMS[]{{0.95f, 0.18f}, {1.05f, 0.12f}, {0.97f, 0.12f}, {1, 0.16f}};
}

platform::Routine IGShuffleCameraEffect::Co_PlayEffect()
{
    const EffectPiece piece = Dequeue(IGResources::FX_SHUFFLE_CAMERA);
    platform::Camera* camera = LookThrough(piece);
    if (!camera)
        co_return;

    // The size is captured before any zoom, so the shares do not multiply: 10 goes to 9.5, 10.5,
    // 9.7 and back to 10.
    const auto zoom = [camera, owner = piece.GetObject(), size = camera->size](int state)
    {
        // Numbers outside the table start no zoom.
        if (state < 0 || state >= std::ssize(ZOOMS))
            return;
        // Each tween starts from the size reached so far.
        platform::Tween::Number(camera->size, size * ZOOMS[state].share, ZOOMS[state].seconds,
                                [camera](float now) { camera->size = now; })
            .SetEase(platform::Ease::LINEAR)
            .SetOwner(*owner);
    };
    Effector& player = piece.Get()->Effector();
    player.PlayAnimator("UI_Shuffle_01_Camera1", {}, zoom);
    co_await platform::Seconds(player.GetAnimatorLength());
}
}
