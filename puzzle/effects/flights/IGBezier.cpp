/*
 * Moves objects along Bezier curves, each flight as a routine of its own on one shared behaviour.
 * The Play methods turn start and end into three or six control points and pass them to
 * Co_PlayBezier, which places the object once a frame by the share of time gone. The shared
 * instance holds no data about flights, so they don't disturb each other.
 */
#include "puzzle/effects/flights/IGBezier.h"

#include "framework/ui/effects/FlyingPath.h"
#include "platform/motion/Bezier.h"
#include "platform/time/Random.h"
#include "puzzle/model/EConfig.h"

namespace game
{
using platform::Object;
using platform::RoutineHandle;
using platform::Vec2;

namespace
{
constexpr Vec2 CELL{EConfig::TileObject::WIDTH, EConfig::TileObject::HEIGHT};

void Step(Object& object, Vec2 point, bool turns)
{
    const Vec2 from = object.WorldPosition();
    // Equal points give no direction, so the rotation stays as it is. The 90 is taken off because
    // the top leads: an angle of 90 degrees gives rotation 0.
    if (turns && from != point)
        object.SetRotation(FlyingPath::AngleBetweenPoints(from, point) * FlyingPath::DEGREES - 90);
    object.SetWorldPosition(point);
}
}

IGBezier& IGBezier::it()
{
    static platform::Ref<IGBezier> instance;
    if (!instance)
    {
        Object& object = Object::Create("[SINGLETON] IGBezier");
        object.KeepOnSceneLoad();
        instance = &object.Add<IGBezier>();
    }
    return *instance;
}

template <size_t N>
platform::Routine IGBezier::Co_PlayBezier(platform::Ref<Object> object, BezierSettings settings,
                                          std::array<Vec2, N> points, Callback callback)
{
    bool isHeld = true;
    // A duration of 0 skips the loop and so the division. With 0.5 and frames of 0.2 the object is
    // placed at 0, 0.4 and 0.8 of the curve; the end is set after the loop.
    for (float time = 0; object && settings.Duration > 0 && time <= settings.Duration;
         time += platform::Time::Delta())
    {
        if (isHeld)
            Step(*object, platform::Bezier(points, time / settings.Duration), settings.Rotate);
        const bool wasShown = object->IsActiveSelf();
        co_await platform::NextFrame();
        // Only a change from shown to hidden during the wait counts, so an object hidden from the
        // start still flies. After letting go, the loop runs on and the callback keeps its time.
        if (object && wasShown && !object->IsActiveSelf())
            isHeld = false;
    }
    if (object && isHeld)
        object->SetWorldPosition(settings.End);
    if (callback)
        callback();
}

RoutineHandle IGBezier::PlayBezier3(Object& object, const BezierSettings& settings)
{
    return StartRoutine(Co_PlayBezier(&object, settings, CalcBezier3Points(settings, false), {}));
}

RoutineHandle IGBezier::PlayBezier3(Object& object, const BezierSettings& settings, Callback callback)
{
    return StartRoutine(
        Co_PlayBezier(&object, settings, CalcBezier3Points(settings, true), std::move(callback)));
}

RoutineHandle IGBezier::PlayBezier6(Object& object, const BezierSettings& settings, Callback callback)
{
    return StartRoutine(Co_PlayBezier(&object, settings, CalcBezier6Points(settings), std::move(callback)));
}

std::array<Vec2, 3> IGBezier::CalcBezier3Points(const BezierSettings& settings, bool useRandom)
{
    const Vec2 start = settings.Start;
    const Vec2 end = settings.End;
    const bool bendsUp = useRandom && platform::Random::ForLooks().Range(0, 2) == 0;
    // The control point lies two cells off the midpoint on both axes. The curve goes half as far,
    // one cell at mid-flight.
    return {start, (start + end) * 0.5f + CELL * (bendsUp ? 2.0f : -2.0f), end};
}

std::array<Vec2, 6> IGBezier::CalcBezier6Points(const BezierSettings& settings)
{
    const Vec2 start = settings.Start;
    const Vec2 end = settings.End;
    // The loop swings to the side away from the end: with the end on the left, four cells to the
    // right. Equal x counts as an end on the right.
    const float side = start.x + (end.x < start.x ? 4 : -4) * CELL.x;
    const float top = start.y + 3 * CELL.y;
    const float bottom = start.y - 3 * CELL.y;
    return {start, Vec2{start.x, top}, Vec2{side, top}, Vec2{side, bottom}, Vec2{(end.x + side) / 2, bottom},
            end};
}
}
