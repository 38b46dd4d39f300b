/*
 * Removes the block and, for a bee subtype, lets a bee fly to one chosen cell and hit it. WakeBee
 * runs at the removal clip's trigger and fixes target, times and paint in a Bee, which Co_Sting
 * uses later. The block's own trigger and completion are posted before the flight, so they do not
 * wait for the bee.
 */
#include "puzzle/effects/blocks/IGGotoGoalBlockEffect.h"

#include "platform/motion/Tween.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/Sounds.h"
#include "puzzle/view/TileDisplayObject.h"

#include <cmath>

namespace game
{
using platform::Seconds;
using Clip = ETileObjectAnimation;

platform::Routine IGGotoGoalBlockEffect::Co_Remove()
{
    TileObject& block = Target();
    block.Look().DrawType(ETileDrawType::REMOVE);
    const ClipTimes clip = block.Look().TypeTimes();
    co_await Seconds(clip.trigger);

    const std::optional<Bee> bee = EBlockObjectSubType::IsBee(block.SubType()) ? WakeBee() : std::nullopt;
    co_await Seconds(clip.AfterTrigger());
    PostTrigger(block);
    PostComplete(block);
    if (!bee)
        co_return;
    // The bee has been waking since the trigger: with 0.8 s of waking and 0.3 s after the trigger,
    // 0.5 s are left.
    co_await Seconds(bee->wakingTime - clip.AfterTrigger());
    co_await Co_Sting(*bee);
}

std::optional<IGGotoGoalBlockEffect::Bee> IGGotoGoalBlockEffect::WakeBee()
{
    CellList targets;
    IGIndexFindHelper::GetPriorityOrderIndex(SharedBoard(), targets, 1, Mono().ProjectileUsedList());
    if (targets.Length() == 0)
        return std::nullopt;
    // The target is marked before the flight, well before Co_Sting posts the hit.
    IGIndexFindHelper::SetBusyOnProjectileTarget(SharedBoard(), targets);

    const Cell from = IGData::Coordinate::WorldIndexToCoord(Target().Index());
    const Cell to = IGData::Coordinate::WorldIndexToCoord(targets[0]);
    // A distance of 3 by 4 cells is 5 and takes 0.3 s; exactly 7 cells is no longer near and takes
    // 0.6 s.
    const bool isNear = std::hypot(to.x - from.x, to.y - from.y) < BEE_BASE_DISTANCE;
    // Paint is read here, before the block's trigger is posted; a cell without ground carries
    // none.
    const auto* ground = SharedBoard().Get<BoardObject>(Target().Index());
    Bee bee{.body = DequeueAt(IGResources::FX_BLOCK_SUB_TYPE_GOTO_GOAL, Target().Index()),
            .focus = DequeueAt(IGResources::FX_BLOCK_SPECIAL_22_FOCUS, targets[0]),
            .target = targets[0],
            .wakingTime = 0,
            .flyingTime = isNear ? BEE_FLYING_TIME : 2 * BEE_FLYING_TIME,
            .isVertical = std::abs(to.x - from.x) <= 1,
            .carriesPaint = ground && ground->IsPainted()};
    bee.focus.Play({Clip::FX1_FLYCROSS_FOCUS_CREATE, Clip::FX1_FLYCROSS_FOCUS_IDLE});
    PlaySfx("sfx_action_bee");
    if (!bee.isVertical && from.x < to.x)
        bee.body.SetScale({-1, 1}); // The picture flies to the left.
    bee.wakingTime = bee.body.Play(Clip::OB_BEE_CREATE).length;
    return bee;
}

platform::Routine IGGotoGoalBlockEffect::Co_Sting(Bee bee)
{
    bee.body.Play(bee.isVertical ? Clip::OB_BEE_MOVE2 : Clip::OB_BEE_MOVE1);
    // Only the tween needs a body; the wait and the posts below do not.
    if (bee.body)
        platform::Tween::Move(*bee.body.GetObject(), CellPosition(bee.target), bee.flyingTime);
    co_await Seconds(bee.flyingTime);

    Enqueue(bee.focus);
    const ClipTimes sting = bee.body.Play(Clip::OB_BEE_HIT);
    co_await Seconds(sting.trigger);
    PostHit(bee.target, {.IncludePaint = bee.carriesPaint});
    PostArrival(bee.target);
    co_await Seconds(sting.AfterTrigger());
}
}
