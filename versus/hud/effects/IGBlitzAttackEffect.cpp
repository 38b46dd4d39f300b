/*
 * Shoots from a cell of the board to an opponent's bubble, then plays the hit on it and ends when
 * its shake does.
 */
#include "versus/hud/effects/IGBlitzAttackEffect.h"

#include "puzzle/view/Sounds.h"
#include "versus/hud/bubbles/EnemyListItem.h"

namespace game
{
using platform::Ref;
using platform::Routine;

Routine IGBlitzAttackEffect::Co_PlayEffect(std::string targetId, int index, bool isMultiple)
{
    const Ref<EnemyListItem> target = FindPlaying(targetId);
    if (!target)
        co_return;
    co_await Co_Shoot(IGResources::FX_ROYAL_BOMB_COUNTER_BULLET,
                      isMultiple ? "FX1_Random_DoubleBullet" : "FX1_Random_bullet", CellPosition(index),
                      PositionOf(*target));
    // The bubble may be destroyed while the shot flies; the Ref then reads as none.
    if (!target)
        co_return;
    target->ShowAttackByMe();
    PlaySfx("sfx_royal_attack_hit");
    co_await target->Shake();
}
}
