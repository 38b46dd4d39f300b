/*
 * Answers a hit on a music box with a note that flies to a block elsewhere. The note waits for the
 * hit's trigger and needs a reserved cell; without one the effect ends there. Flight and landing
 * come from the base class.
 */
#include "puzzle/effects/spreading/IGInstrumentObstacleEffect.h"

#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/view/ESortingLayer.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/Sounds.h"

namespace game
{
using platform::Routine;
using platform::Seconds;
using platform::Vec2;
using Clip = ETileObjectAnimation;

Routine IGInstrumentObstacleEffect::Co_Remove()
{
    constexpr Vec2 LID{0, 40};
    co_await Seconds(DrawHit().trigger);
    PostTrigger(Target());
    const std::optional<Aim> aim = Reserve(EBlockObjectSubType::NOTE);
    if (!aim)
        co_return;
    // From here on the cell is taken, and Co_Land must be reached to give it back.
    IGData::SpawnInfo::Add(aim->cell);

    const EffectPiece note =
        DequeueAt(IGResources::BLOCK_SUB_TYPE_NOTE, CellPosition(Target().Index()) + LID);
    note.SetLayer(ESortingLayer::L_INGAME_UI);
    co_await Seconds(note.Play(Clip::OB_MUSICBOX_NOTE_CREATE).length);
    co_await Co_Fly(note, Clip::OB_MUSICBOX_NOTE_MOVE, *aim);
    PlaySfx("sfx_action_musicbox");
    co_await Co_Land(*aim);
}
}
