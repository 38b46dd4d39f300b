// The 22, alone and with a 22, 4L or 5TL on board.
#include "platform/data/Format.h"
#include "puzzle/effects/specials/IGSpecialBlockEffect.h"
#include "puzzle/effects/specials/SpecialPieces.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/ports/VersusPort.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using platform::Format;
using platform::Routine;
using platform::Seconds;
using Clip = ETileObjectAnimation;
using Special = EBlockObjectTypeValue::Special;

// The cast plays up to its trigger. Then the bullets fly while the block vanishes in a routine
// beside them, and the hits follow when the bullets have landed.
Routine IGSpecialBlockEffect::Co_Special22(Flight flight)
{
    const int index = Target().Index();
    const EffectPiece cast = DequeueAt(IGResources::FX_BLOCK_SPECIAL_22_CAST, index);
    co_await Co_Special22FxCastStart(cast, flight);

    // The handle is kept because the bullets and hits may be through before this routine is.
    platform::RoutineHandle castEnd = StartRoutine(Co_Special22FxCastEnd(cast, flight.bulletType));
    co_await Co_Special22FxBulletStart(index, flight.bulletType);
    co_await Co_Special22FxRemove(flight.range);

    // Without targets all is over before the block has vanished.
    if (castEnd.IsRunning())
    {
        // The stopped routine would have posted the completion and given back the cast at its end,
        // so both are done here instead. If it has already finished, this is skipped and the
        // completion is not posted twice.
        castEnd.Stop();
        Special22FxCastEnd(cast);
    }
}

Routine IGSpecialBlockEffect::Co_Special22FxCastStart(EffectPiece cast, Flight flight)
{
    TileObject& block = Target();
    PostStart(block, Info());
    PostRange(Info().IncludePaint);
    // In a combination the block may be of another kind. It turns into a 22 undrawn, before the
    // flying clip is played on its look.
    if (block.TypeValue() != Special::SPECIAL_22)
        block.ChangeTypeTo(EBlockObjectType::SPECIAL, Special::SPECIAL_22, ETileDrawType::NONE);
    // The types become endings of the clip names: bullet type 2 adds "2" to the start clip, and
    // cast type 1 adds "_fx1" to the cast clip.
    block.Look().PlayTypeAnimation(Format("{0}{1}", Clip::FX1_FLYCROSS_MAIN_START, flight.bulletType));
    co_await Seconds(cast.Play(Format("{0}_fx{1}", Clip::FX1_FLYCROSS_CAST, flight.castType)).trigger);
}

Routine IGSpecialBlockEffect::Co_Special22FxCastEnd(EffectPiece cast, int bulletType)
{
    PostOwnTrigger();
    Target().Look().Draw(ETileDrawType::REMOVE, {bulletType});
    co_await Seconds(Target().Look().GetTypeCurrentAnimatorLength());
    Special22FxCastEnd(cast);
}

void IGSpecialBlockEffect::Special22FxCastEnd(const EffectPiece& cast)
{
    PostComplete(Target());
    Enqueue(cast);
}

Routine IGSpecialBlockEffect::Co_Special22FxBulletStart(int from, int bulletType)
{
    const std::string clip =
        Format("{0}{1}{2}", Clip::FX1_FLYCROSS_BULLET, IsVersusGame() ? "royal" : "normal", bulletType);
    std::vector<EffectPiece> bullets;
    std::vector<EffectPiece> marks;
    ClipTimes flight;
    for (const int target : ProjectileTargets())
    {
        bullets.push_back(DequeueAt(IGResources::FX_BLOCK_SPECIAL_22_BULLET, from));
        // All bullets play the same clip, so the times of the last one hold for every one of them.
        flight = bullets.back().Play(clip);
        // The trigger of the bullet's clip is the moment of landing, so it serves as the flight
        // time. What comes after it is the tail.
        FlyBullet(bullets.back(), target, flight.trigger);
        marks.push_back(DequeueAt(IGResources::FX_BLOCK_SPECIAL_22_FOCUS, target));
        marks.back().Play({Clip::FX1_FLYCROSS_FOCUS_CREATE, Clip::FX1_FLYCROSS_FOCUS_IDLE});
    }
    co_await Seconds(flight.trigger);
    for (const EffectPiece& mark : marks)
        Enqueue(mark);
    // The tails play out in a routine of their own, so the hits need not wait for them. That
    // routine outlives this one and therefore takes the bullets over.
    StartRoutine(Co_Special22FxBulletEnd(std::move(bullets), flight.AfterTrigger()));
}

Routine IGSpecialBlockEffect::Co_Special22FxBulletEnd(std::vector<EffectPiece> bullets, float tail)
{
    co_await Seconds(tail);
    for (const EffectPiece& bullet : bullets)
        Enqueue(bullet);
}

Routine IGSpecialBlockEffect::Co_Special22FxRemove(uint8_t range)
{
    const bool includePaint = Info().IncludePaint;
    float hitTime = 0;
    // The targets are all hit in one pass, without a wait between them.
    for (const int target : ProjectileTargets())
    {
        hitTime =
            DequeueAt(IGResources::FX_BLOCK_SPECIAL_22_REMOVE, target).Play(Clip::FX1_FLYCROSS_REMOVE).length;
        PostHit(target, {.IncludePaint = includePaint});
        PostArrival(target);
        // The exchange leaves NONE behind, so only the first target opens the range. With targets
        // 12 and 30 and a 4L, the lines go out from 12 and 30 gets a plain hit.
        if (const uint8_t opened = std::exchange(range, Special::NONE))
            EngineExtension::CreateEntityData(SpecialBlockRemoveEffect{
                .Index = target, .TypeValue = opened, .DrawRangeEffect = true, .IncludePaint = includePaint});
    }
    co_await Seconds(hitTime);
}
}
