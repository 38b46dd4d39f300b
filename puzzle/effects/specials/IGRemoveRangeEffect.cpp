/*
 * Plays a range by its TypeValue: a rocket that flies and then hits, lines, or a round blast. The
 * lines and the blast are only pictures here. The rocket also acts on the board: when it lands it
 * has its target hit or removed, and may open a further range. A negative StartIndex means that
 * the rocket has no cell to start from.
 */
#include "puzzle/effects/specials/IGRemoveRangeEffect.h"

#include "platform/data/Format.h"
#include "puzzle/effects/Answers.h"
#include "puzzle/effects/specials/SpecialPieces.h"
#include "puzzle/model/EConfig.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/records/Spawn.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/view/ESortingLayer.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/Sounds.h"

namespace game
{
using platform::Routine;
using platform::Seconds;
using Clip = ETileObjectAnimation;
using Special = EBlockObjectTypeValue::Special;

Routine IGRemoveRangeEffect::Co_PlayEffect(RequestRemoveRangeEffect request)
{
    PlaySfx(platform::Format("sfx_use_sb_{0}", request.TypeValue));
    // Goes out for each request, before the type is looked at. A type without a case below ends
    // after this.
    EngineExtension::CreateEntityData(SpawnObjectFix{});
    switch (request.TypeValue)
    {
    case Special::SPECIAL_22:
        co_await Co_Special22FxBulletStart(request.StartIndex, request.TargetIndex,
                                           BulletType(request.CombineTypeValue));
        // Whether there is a start cell tells the two sources apart: 12 stands for a crate with
        // reserved targets, -1 for a skill.
        co_await Co_Special22FxRemove(request.TargetIndex, request.CombineTypeValue, request.StartIndex >= 0);
        break;
    case Special::SPECIAL_4L:
        co_await Co_Special4L(request.TargetIndex);
        break;
    case Special::SPECIAL_5TL:
        co_await Co_Special5TL(request.TargetIndex);
        break;
    }
}

Routine IGRemoveRangeEffect::Co_Special22FxBulletStart(int start, int target, int bulletType)
{
    // A rocket without a cell to start from rises from the HUD's lower bar. From further down, its loop
    // would not be seen.
    constexpr platform::Vec2 OUTSIDE{EConfig::Screen::RESOLUTION_WIDTH / 2, 120};
    const EffectPiece bullet =
        DequeueAt(IGResources::FX_BLOCK_SPECIAL_22_BULLET, start < 0 ? OUTSIDE : CellPosition(start));
    // Outside the board the rocket needs the front layer for its way in.
    if (start < 0)
        bullet.SetLayer(ESortingLayer::L_INGAME_FRONT);
    // The bullet's clip sets the time of the flight: FlyBullet gets the same length, and so does
    // the wait below.
    const float flight =
        bullet.Play(platform::Format("{0}normal{1}", Clip::FX1_FLYCROSS_BULLET, bulletType)).length;
    FlyBullet(bullet, target, flight);

    const EffectPiece mark = DequeueAt(IGResources::FX_BLOCK_SPECIAL_22_FOCUS, target);
    // The mark goes on to an idle clip and has no end of its own to wait for, so it is given back
    // by hand when the rocket lands.
    mark.Play({"FX_block_special1_focus1_create1", "FX_block_special1_focus1_idle1"});
    co_await Seconds(flight);
    Enqueue(mark);
    Enqueue(bullet);
}

// The rules have reserved the targets of a crate, but not those of a skill.
Routine IGRemoveRangeEffect::Co_Special22FxRemove(int target, uint8_t range, bool isReserved)
{
    const float hit =
        DequeueAt(IGResources::FX_BLOCK_SPECIAL_22_REMOVE, target).Play("FX_block_special1_remove1").length;
    // A reserved target only gets its hit posted. One that is not reserved needs a removal request
    // of its own.
    if (isReserved)
        PostHit(target, {});
    else
        EngineExtension::CreateEntityData(RequestSingleRemove{.Index = target});
    PostArrival(target);
    // SPECIAL_22 ends at the target. With SPECIAL_4L, for example, a second range is requested
    // from the cell where the rocket landed.
    if (range != Special::SPECIAL_22)
        EngineExtension::CreateEntityData(
            SpecialBlockRemoveEffect{.Index = target, .TypeValue = range, .DrawRangeEffect = true});
    // The requests are out by now. This wait only keeps the effect going until its clip is over.
    co_await Seconds(hit);
}

Routine IGRemoveRangeEffect::Co_Special4L(int target)
{
    co_await Seconds(ShowLines(*this, target, 1, Clip::FX1_CROSS_EFFECT));
}

Routine IGRemoveRangeEffect::Co_Special5TL(int target)
{
    co_await Seconds(
        DequeueAt(IGResources::FX_BLOCK_SPECIAL_5TL, target).Play(Clip::FX1_ROUND_EFFECT_NORMAL).length);
}
}
