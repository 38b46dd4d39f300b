/*
 * Shows the board through a shaking camera for one clip, the small one for SMALL and the full one
 * for other types; without a camera it ends at once.
 */
#include "puzzle/effects/cameras/IGCameraShakeEXEffect.h"

#include "puzzle/model/records/View.h"

namespace game
{
platform::Routine IGCameraShakeEXEffect::Co_PlayEffect(uint8_t type)
{
    const EffectPiece shake = Dequeue(IGResources::FX_CAMERA_SHAKE_EX);
    if (LookThrough(shake))
        co_await platform::Seconds(
            shake.Play(type == ShowCameraShakeEX::SMALL ? "FX1_camera_shake_small" : "FX1_camera_shake")
                .length);
}
}
