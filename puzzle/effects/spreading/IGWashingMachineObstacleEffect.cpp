/*
 * Answers a hit on a washing machine with a bubble that flies to a block. The counts in
 * IGData::Result steer it: they tell whether bubbles are still wanted and how many may yet be
 * made. After each landing RunDry moves all machines on to a later step, or has them removed when
 * the supply is used up.
 */
#include "puzzle/effects/spreading/IGWashingMachineObstacleEffect.h"

#include "puzzle/effects/IGEffectController.h"
#include "puzzle/effects/spreading/IGObstacleChangeEffect.h"
#include "puzzle/effects/spreading/IGObstacleRemoveEffect.h"
#include "puzzle/effects/spreading/LargeObstacle.h"
#include "puzzle/engine/missions/IGMissionController.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/looks/collecting/ObstacleWashingMachineTypeAnimation.h"

namespace game
{
using platform::Routine;
using platform::Seconds;
using platform::Vec2;
using Clip = ETileObjectAnimation;

namespace
{
constexpr uint8_t MACHINE = EObstacleObjectType::WASHING_MACHINE;

std::string BubbleKey()
{
    return IGMissionController::GetMissionItemSecurityKey(ETileObjectAttr::BLOCK, EBlockObjectType::NORMAL, 0,
                                                          EBlockObjectSubType::BUBBLE, 1);
}

uint8_t StepFor(int left, int makeable)
{
    using EStep = ObstacleWashingMachineTypeAnimation::EStep;
    // Compares percentages without dividing, so nothing is rounded. With 12 of 40 left, 1200
    // stands against 40 times the limit, and a limit of 30 is just met.
    if (left * 100 <= EStep::THIRD_MAX_VALUE * makeable)
        return 3;
    return left * 100 <= EStep::SECOND_MAX_VALUE * makeable ? 2 : 1;
}
}

Routine IGWashingMachineObstacleEffect::Co_Remove()
{
    if (IGObstacleRemoveEffect::IsPlaying(Effects(), MACHINE))
        co_return;
    const std::string key = BubbleKey();
    // The count is looked at only if the mission exists; a mission at 0 frees the machine without
    // a bubble.
    if (IGData::Result::Has(key) && IGData::Result::Get(key) <= 0)
        co_return Free(Target());

    const Vec2 door = CellPosition(Target().Index()) + LargeObstacle::CENTER;
    co_await Seconds(DrawHit().trigger);
    PostTrigger(Target());
    const std::optional<Aim> aim = Reserve(EBlockObjectSubType::BUBBLE);
    if (!aim)
        co_return;
    // Enough blocks already carry a bubble, for instance 3 with a count of 3, so the reserved cell
    // is given back.
    if (aim->carriers >= IGData::Result::Get(key))
        co_return Release(*aim);
    IGData::SpawnInfo::Add(aim->cell);
    // Counted before the flight, so another machine that lands meanwhile already sees this bubble
    // as made.
    IGData::Result::BubbleMakedCount += 1;

    co_await Co_Fly(DequeueAt(IGResources::BLOCK_SUB_TYPE_BUBBLE, door), Clip::OB_WASHER_BUBBLE_MOVE, *aim);
    co_await Co_Land(*aim);
    RunDry();
}

void IGWashingMachineObstacleEffect::RunDry()
{
    // Asked again because the removal may have begun while the bubble was flying.
    if (IGObstacleRemoveEffect::IsPlaying(Effects(), MACHINE))
        return;
    const int makeable = IGData::Result::BubbleMakeableCount;
    const int left = makeable - IGData::Result::BubbleMakedCount;
    if (left <= 0)
        Effects().ShowEffect<IGObstacleRemoveEffect>(nullptr, {}, MACHINE);
    else if (const uint8_t step = StepFor(left, makeable);
             !IGObstacleChangeEffect::IsPlaying(Effects(), MACHINE, step))
        Effects().ShowEffect<IGObstacleChangeEffect>(nullptr, {}, MACHINE, step);
}
}
