// The lines of the 4L, and the blasts of the 5TL and the 7T.
#include "puzzle/effects/specials/IGSpecialBlockEffect.h"
#include "puzzle/effects/specials/SpecialPieces.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/model/records/Spawn.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/ports/VersusPort.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/Sounds.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using platform::Routine;
using platform::Seconds;
using Clip = ETileObjectAnimation;

// The start is posted before the block's clip begins, while Co_Special4LMultiple posts it only at
// the clip's trigger. In both, the range opens at that trigger, together with the beams.
Routine IGSpecialBlockEffect::Co_Special4L()
{
    TileObject& block = Target();
    PostStart(block, Info());
    Lift(true);
    block.Look().Draw(ETileDrawType::REMOVE);
    const ClipTimes clip = block.Look().TypeTimes();
    co_await Seconds(clip.trigger);

    EngineExtension::CreateEntityData(SpawnObjectFix{});
    PostRange(Info().IncludePaint);
    co_await Co_EndLines(clip, ShowLines(*this, block.Index(), 1, Clip::FX1_CROSS_EFFECT));
}

Routine IGSpecialBlockEffect::Co_Special4LMultiple(int lines)
{
    TileObject& block = Target();
    // Five lines have a sound and a beam clip of their own. Any other number shares the beam clip
    // of the single 4L.
    const bool isWide = lines == 5;
    Lift(true);
    block.Look().Draw(ETileDrawType::REMOVE, {!IsVersusGame()});
    PlaySfx(isWide ? "sfx_mix_23" : "sfx_mix_22");
    const ClipTimes clip = block.Look().TypeTimes();
    co_await Seconds(clip.trigger);

    PostStart(block, Info());
    EngineExtension::CreateEntityData(SpawnObjectFix{});
    PostRange(Info().IncludePaint);
    co_await Co_EndLines(clip, ShowLines(*this, block.Index(), lines,
                                         isWide ? Clip::FX1_CROSS_EFFECT2 : Clip::FX1_CROSS_EFFECT));
}

// The cell is free when the block's clip is over; the beams show a little longer.
Routine IGSpecialBlockEffect::Co_EndLines(ClipTimes block, float beamTime)
{
    // Both times count from the block's trigger, so the second wait takes off what the first has
    // used up. With 0.5 s left of the block's clip and beams of 0.8 s, the own trigger goes out
    // after 0.5 s and the completion after 0.8 s.
    co_await Seconds(block.AfterTrigger());
    PostOwnTrigger();
    co_await Seconds(beamTime - block.AfterTrigger());
    Lift(false);
    PostComplete(Target());
}

Routine IGSpecialBlockEffect::Co_Special5TL(int castType)
{
    if (castType > 1)
        return Co_Blast(IGResources::FX_BLOCK_SPECIAL_5TL_DOUBLE, Clip::FX1_ROUND_EFFECT_DOUBLE);
    return Co_Blast(IGResources::FX_BLOCK_SPECIAL_5TL, Clip::FX1_ROUND_EFFECT_NORMAL);
}

Routine IGSpecialBlockEffect::Co_Special7T()
{
    return Co_Blast(IGResources::FX_BLOCK_SPECIAL_7T, Clip::FX1_BIGEXPLOSION_EFFECT);
}

// Two clips run in a chain: the trigger of the block's clip sets off the blast and opens the
// range, and the trigger of the blast completes the block. The rest of the blast plays over a cell
// that is already reported complete. The entry and the clip name are used after the first wait and
// are not copied, so both must outlive it.
Routine IGSpecialBlockEffect::Co_Blast(const IGResources& entry, std::string_view clip)
{
    TileObject& block = Target();
    Lift(true);
    block.Look().Draw(ETileDrawType::REMOVE);
    co_await Seconds(block.Look().TypeTimes().trigger);

    const ClipTimes blast = DequeueAt(entry, block.Index()).Play(clip);
    EngineExtension::CreateEntityData(SpawnObjectFix{});
    PostStart(block, Info());
    PostRange(Info().IncludePaint);
    co_await Seconds(blast.trigger);

    PostOwnTrigger();
    Lift(false);
    PostComplete(block);
    co_await Seconds(blast.AfterTrigger());
}
}
