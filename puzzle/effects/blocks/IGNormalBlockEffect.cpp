/*
 * Plays one normal block's removal in one of two ways, chosen by whether the match's pattern makes
 * a special block. Co_Burst plays the block's coloured burst in place. Co_Gather stretches the
 * block and slides it to the centre cell, where the centre block alone asks for the special block
 * and the others post a plain trigger. Both ways post start, trigger and completion in that order
 * and ring a note, if the block has one, beside their own clip. In a versus game the centre block
 * also adds time.
 */
#include "puzzle/effects/blocks/IGNormalBlockEffect.h"

#include "puzzle/effects/blocks/VersusTrail.h"
#include "puzzle/effects/moves/MoveTileObject.h"
#include "puzzle/model/IGDirectionManager.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/records/Score.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/ports/TutorialPort.h"
#include "puzzle/ports/VersusHudPort.h"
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
using Special = EBlockObjectTypeValue::Special;

namespace
{
constexpr float SLIDE_TIME = 0.233f;
constexpr float BUBBLE_TIME = 0.33333334f; // Blocks wait so long for the bubble of another.
constexpr float NOTE_TIME = 0.33333334f;   // A note takes so long to ring out.

std::string_view StretchClip(int index, int center)
{
    // The centre block has no direction to itself, so it is tested first; unlisted directions
    // share its clip.
    switch (index == center ? EDirection::CENTER
                            : IGDirectionManager::GetDirectionBetweenIndexes(index, center))
    {
    case EDirection::TOP:
        return Clip::FX1_NORMAL_BLOCK_STRETCH_TOP;
    case EDirection::BOTTOM:
        return Clip::FX1_NORMAL_BLOCK_STRETCH_BOTTOM;
    case EDirection::LEFT:
        return Clip::FX1_NORMAL_BLOCK_STRETCH_LEFT;
    case EDirection::TOP_LEFT:
        return Clip::FX1_NORMAL_BLOCK_STRETCH_LEFT_TOP;
    case EDirection::BOTTOM_LEFT:
        return Clip::FX1_NORMAL_BLOCK_STRETCH_LEFT_BOTTOM;
    case EDirection::RIGHT:
        return Clip::FX1_NORMAL_BLOCK_STRETCH_RIGHT;
    case EDirection::TOP_RIGHT:
        return Clip::FX1_NORMAL_BLOCK_STRETCH_RIGHT_TOP;
    case EDirection::BOTTOM_RIGHT:
        return Clip::FX1_NORMAL_BLOCK_STRETCH_RIGHT_BOTTOM;
    default:
        return Clip::FX1_NORMAL_BLOCK_STRETCH_CENTER;
    }
}
}

Routine IGNormalBlockEffect::Co_Remove()
{
    return Special::ConvertBlockType(Info().PatternId) == Special::NONE ? Co_Burst() : Co_Gather();
}

Routine IGNormalBlockEffect::Co_Burst()
{
    TileObject& block = Target();
    PlayMatch();
    block.Look().Draw(ETileDrawType::REMOVE);
    const ClipTimes burst = DequeueNormalEffect(block.TypeValue()).Play(Clip::FX1_NORMAL_BLOCK_EFFECT);
    PostStart(block, Info(), Info().SequenceRemove);
    RingNote();
    co_await Seconds(burst.trigger);
    PostTrigger(block);
    co_await Seconds(burst.AfterTrigger());
    PostComplete(block);
}

Routine IGNormalBlockEffect::Co_Gather()
{
    TileObject& block = Target();
    TileDisplayObject& look = block.Look();
    const int center = Info().CenterIndex;
    if (Info().IncludeBubble)
        co_await Co_BurstBubble();

    look.PlayTypeAnimation(StretchClip(block.Index(), center));
    const ClipTimes stretch = look.TypeTimes();
    PostStart(block, Info());
    const bool hasNote = RingNote();
    co_await Seconds(stretch.trigger);

    PlaySfx("sfx_special_match");
    // The slide runs beside the clip and is not awaited, so the completion follows the clip's
    // times, not SLIDE_TIME.
    MoveTileObject(&block,
                   {.position = IGData::Coordinate::WorldIndexToPosition(center), .duration = SLIDE_TIME});
    // With trigger 0.2 and complete 0.5 this waits the remaining 0.3 s.
    co_await Seconds(stretch.complete - stretch.trigger);

    // PostTrigger is skipped at the centre, since Co_CreateSpecialBlock creates the trigger itself
    // with CreateBlock set; doing both would trigger the block twice.
    if (block.Index() == center)
        co_await Co_CreateSpecialBlock();
    else
        PostTrigger(block);
    PostComplete(block);
    // The completion is already posted; this keeps the effect running while the note started by
    // RingNote rings.
    if (hasNote)
        co_await Seconds(NOTE_TIME);
}

Routine IGNormalBlockEffect::Co_BurstBubble()
{
    TileDisplayObject& look = Target().Look();
    look.DrawSubType(ETileDrawType::REMOVE);
    const float burst = look.SubTypeTimes().complete;
    // A completion time of 0 falls back to BUBBLE_TIME, so the block still holds back before
    // Co_Gather stretches it.
    co_await Seconds(burst > 0 ? burst : BUBBLE_TIME);
}

Routine IGNormalBlockEffect::Co_CreateSpecialBlock()
{
    const uint8_t kind = Special::ConvertBlockType(Info().PatternId);
    // The removal record is created before the request that puts the new block on the same cell.
    EngineExtension::CreateEntityData(TriggerRemoveEffect{.TargetObject = &Target(), .CreateBlock = true});
    EngineExtension::CreateEntityData(
        RequestCreateSpecialBlock{.Index = Target().Index(), .TypeValue = kind});
    // Co_Gather awaits this before its PostComplete, so in a versus game the centre block
    // completes only after the text has played.
    if (IsVersusGame())
        co_await Co_WinTime(kind);
}

Routine IGNormalBlockEffect::Co_WinTime(uint8_t kind)
{
    const int index = Target().Index();
    TutorialPort::Current().Count(TutorialPort::VERSUS_LESSON);
    EngineExtension::CreateEntityData(TimeIncrease{.SpecialBlockType = kind});

    const EffectPiece text = DequeueAt(IGResources::FX_ROYAL_TIME_UP, index);
    PlaySfx("sfx_royal_recovery_shoot");
    // The trail is not awaited; the wait below is for the text alone.
    SendTrailToMe(Mono(), IGResources::FX_ROYAL_TRAIL_ME, CellPosition(index), []
                  { VersusHudPort::Current().PlayMeEffect(VersusHudPort::EEffectMeType::MeContainer_Heal); });
    co_await Co_PlayOnce(text, Clip::FX2_SMALL_INFO);
}

bool IGNormalBlockEffect::RingNote()
{
    if (!EBlockObjectSubType::IsNote(Target().SubType()))
        return false;
    // Started without being awaited, so the note runs in parallel with the block's own clip.
    StartRoutine(RequestRemoveByNearRange(Target().Index()));
    return true;
}

// A note clears the cells beside it.
Routine IGNormalBlockEffect::RequestRemoveByNearRange(int index)
{
    const EffectPiece note = DequeueAt(IGResources::FX_BLOCK_SUB_TYPE_NOTE, index);
    const ClipTimes hit = note.Play(Clip::OB_MUSICBOX_NOTE_EFFECT_HIT);
    co_await Seconds(hit.trigger);
    EngineExtension::CreateEntityData(
        SpecialBlockRemoveEffect{.Index = index, .TypeValue = Special::SPECIAL_22});
    co_await Seconds(hit.AfterTrigger());
    Enqueue(note);
}

EffectPiece IGNormalBlockEffect::DequeueNormalEffect(uint8_t colour)
{
    static const IGResources* const BURSTS[] = {
        &IGResources::FX_BLOCK_TYPE_NORMAL1, &IGResources::FX_BLOCK_TYPE_NORMAL2,
        &IGResources::FX_BLOCK_TYPE_NORMAL3, &IGResources::FX_BLOCK_TYPE_NORMAL4,
        &IGResources::FX_BLOCK_TYPE_NORMAL5, &IGResources::FX_BLOCK_TYPE_NORMAL6};
    // Colours count from 1, so 1 to 6 map to entries 0 to 5; 0 or 7 gives an empty piece.
    if (colour < 1 || colour > std::size(BURSTS))
        return {};
    return DequeueAt(*BURSTS[colour - 1], Target().Index());
}
}
