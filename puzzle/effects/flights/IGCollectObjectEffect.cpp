/*
 * Flies a collected item from its obstacle to a counter and then reports the arrival.
 * Co_PlayEffect stores target and callback, picks the piece and clip by obstacle type and waits
 * for the flight. Most pieces go through Co_Fly, which leaves the motion to IGBezier; the lunch
 * box bite follows a path from its own template. Both end in Arrive, which uses up the callback.
 */
#include "puzzle/effects/flights/IGCollectObjectEffect.h"

#include "framework/ui/effects/BezierEffector.h"
#include "framework/ui/effects/FlyingPath.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "platform/motion/Particles.h"
#include "puzzle/effects/flights/IGBezier.h"
#include "puzzle/model/EConfig.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/view/ETileObjectAnimation.h"

namespace game
{
using platform::Format;
using platform::Routine;
using platform::Seconds;
using platform::Vec2;
using Clip = ETileObjectAnimation;

namespace
{
// Whole division: 9 columns would give 5. The middle column itself counts as right for the fish,
// which isn't mirrored there, but takes way 1 with the left columns for the lunch box.
constexpr int MIDDLE_COLUMN = EConfig::Screen::SCREEN_COL_COUNT / 2 + 1;

int ColumnOf(const RequestRemoveMissionCollectEffect& item)
{
    return IGData::Coordinate::WorldIndexToCoord(item.Index).x;
}
}

Routine IGCollectObjectEffect::Co_PlayEffect(RequestRemoveMissionCollectEffect item, Vec2 counter,
                                             Callback onArrival)
{
    _onArrival = std::move(onArrival);
    _counter = counter;
    // Straight above the item. The target must be settled before the switch, since DequeueFish
    // already aims at it.
    if (counter == Vec2())
        _counter = {CellPosition(item.Index).x, EConfig::Screen::RESOLUTION_HEIGHT};

    switch (item.Type)
    {
    case EObstacleObjectType::LUNCH_BOX:
        co_await Co_FlyLunch(item);
        break;
    case EObstacleObjectType::FISH_BOWL:
        co_await Co_Fly(DequeueFish(item), Clip::OB_FISHBOWL_BULLET_GET);
        break;
    case EObstacleObjectType::COLOR_BOX:
        co_await Co_Fly(DequeueDonut(item), Clip::OB_DONUTBOX_BULLET);
        break;
    case EObstacleObjectType::FRUIT_BASKET:
        co_await Co_Fly(DequeueAt(IGResources::FX_OBSTACLE_TYPE_FRUIT_BASKET_BULLET, item.EffectPosition),
                        Clip::OB_APPLEBOX_BULLET);
        break;
    case EObstacleObjectType::CHAIN_POP_BOX:
        co_await Co_Fly(DequeueAt(IGResources::FX_OBSTACLE_TYPE_CHAIN_POP_BOX_BULLET, item.EffectPosition),
                        Clip::OB_POPCORN_BULLET_ACTION);
        break;
    // An unknown type only logs; Arrive below still runs, so the counter gets its update.
    default:
        platform::Log::Error(Format("Nothing flies to the counter from obstacles of type {0}.", item.Type));
    }
    Arrive();
}

void IGCollectObjectEffect::Arrive()
{
    // The callback is emptied before it is called, so a second Arrive does nothing.
    if (const Callback arrive = std::exchange(_onArrival, {}))
        arrive();
}

// It is drawn looking to the left.
EffectPiece IGCollectObjectEffect::DequeueFish(const RequestRemoveMissionCollectEffect& item)
{
    const EffectPiece fish = DequeueAt(IGResources::FX_OBSTACLE_TYPE_FISH_BULLET, item.Index);
    const bool isMirrored = ColumnOf(item) < MIDDLE_COLUMN;
    fish.SetScale({isMirrored ? -1.0f : 1.0f, 1});
    // Unmirrored, the fish looks along 180 degrees, so a counter at 120 needs a rotation of -60.
    // Mirrored, it looks along 0 and takes the angle as it is.
    fish.SetRotation(FlyingPath::AngleBetweenPoints(fish.Position(), _counter) * FlyingPath::DEGREES -
                     (isMirrored ? 0 : 180));
    return fish;
}

// It has a trail for each colour, named by its number.
EffectPiece IGCollectObjectEffect::DequeueDonut(const RequestRemoveMissionCollectEffect& item)
{
    const EffectPiece donut = DequeueAt(IGResources::FX_OBSTACLE_TYPE_DOUNT_BOX_BULLET, item.EffectPosition);
    donut.SetSprite("block", Format("OB_DonutBox_block_{0:D2}", item.SubTypeValue));
    const std::string colour = std::to_string(item.SubTypeValue);
    // Trails are named without padding: value 3 shows the sprite ending in 03 but the trail named
    // 3. Each one is set on or off, so no other colour stays on.
    for (const auto* trail : GetObject().GetAllInChildren<platform::Particles>(true))
        trail->GetObject().SetActive(trail->GetObject().Name() == colour);
    return donut;
}

// Flies from the clip's trigger to its completion.
Routine IGCollectObjectEffect::Co_Fly(EffectPiece piece, std::string_view clip)
{
    const ClipTimes times = piece.Play(clip);
    co_await Seconds(times.trigger);
    // With trigger 0.4 and completion 1.0 the flight takes 0.6 seconds. If the piece is gone after
    // the wait, the remaining time still passes before the arrival.
    if (piece)
        IGBezier::it().PlayBezier3(
            *piece.GetObject(),
            {.Duration = times.complete - times.trigger, .Start = piece.Position(), .End = _counter});
    co_await Seconds(times.AfterTrigger());
}

// Its template has a way for each half of the board, and the clip of the same number.
Routine IGCollectObjectEffect::Co_FlyLunch(RequestRemoveMissionCollectEffect item)
{
    const int way = ColumnOf(item) > MIDDLE_COLUMN ? 0 : 1;
    const EffectPiece bite = DequeueAt(IGResources::FX_OBSTACLE_TYPE_LUNCH_BOX_BULLET, item.Index);
    const ClipTimes times =
        bite.Play(way == 0 ? Clip::OB_LUNCHBOX_BULLET_ACTION0 : Clip::OB_LUNCHBOX_BULLET_ACTION1);
    co_await Seconds(times.trigger);

    auto* flight = bite.GetComponent<BezierEffector>();
    if (LCEffectEX* path = flight ? flight->GetEffect(way) : nullptr)
    {
        path->m_StartValue = bite.Position();
        path->m_EndValue = _counter;
        // Set before the start. The bite reports when its flight ends; without a path,
        // Co_PlayEffect does so after the clip.
        flight->callback = [this] { Arrive(); };
        flight->StartEffect(way);
    }
    co_await Seconds(times.AfterTrigger());
}
}
