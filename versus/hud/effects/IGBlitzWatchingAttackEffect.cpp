/*
 * Shoots from one opponent's bubble to another's and shakes the one hit. Unlike the player's own
 * attack it plays no hit clip or sound, and doesn't wait for the shake.
 */
#include "versus/hud/effects/IGBlitzWatchingAttackEffect.h"

#include "versus/hud/bubbles/EnemyListItem.h"

namespace game
{
using platform::Ref;

platform::Routine IGBlitzWatchingAttackEffect::Co_PlayEffect(std::string fromId, std::string targetId)
{
    const Ref<EnemyListItem> from = FindPlaying(fromId);
    const Ref<EnemyListItem> target = FindPlaying(targetId);
    if (!from || !target)
        co_return;
    co_await Co_Shoot(IGResources::FX_ROYAL_BOMB_COUNTER_BULLET, "FX1_Random_bullet", PositionOf(*from),
                      PositionOf(*target));
    if (target)
        target->Shake();
}
}
