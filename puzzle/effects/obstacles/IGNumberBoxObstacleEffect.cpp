/*
 * Leaves the whole removal to Co_Burst and reports the box as removed, whatever its layer count.
 */
#include "puzzle/effects/obstacles/IGNumberBoxObstacleEffect.h"

#include "puzzle/view/ETileObjectAnimation.h"

namespace game
{
using platform::Routine;
using Clip = ETileObjectAnimation;

Routine IGNumberBoxObstacleEffect::Co_Remove()
{
    return Co_Burst(IGResources::FX_OBSTACLE_TYPE_NUMBER_BOX, Clip::OB_NUMBERBOX_EFFECT, DrawHit(), true);
}
}
