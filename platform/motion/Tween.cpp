/*
 * Starts tweens in the current world and steers them through small handles. The factories take a
 * run from the Tweens system, fill in its kind, length and goal, and return a handle to it;
 * chained setters then change that run directly. A handle is a pointer with a generation, and its
 * calls do nothing once the run no longer has that generation. The static kills go through the
 * system's runs and pick them by owner or id.
 */
#include "platform/motion/Tween.h"

#include "platform/device/Log.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/World.h"

#include <algorithm>

namespace platform
{
namespace
{
TweenRun& Start(TweenRun::Kind kind, double seconds)
{
    TweenRun& run = World::Current().System<Tweens>().Start();
    run.kind = kind;
    run.length = std::max(seconds, 0.0);
    return run;
}
}

Tween Tween::To(Object& object, std::string_view property, const Values& to, float seconds)
{
    TweenRun& run = Start(TweenRun::Kind::PROPERTY, seconds);
    // Makes the tween one that Kill finds by this object.
    run.SetOwner(object);
    run.property = BoundProperty(object, property);
    run.to = to;
    // A missing property only gives a warning; the caller still gets a handle that can be chained.
    if (!run.property)
        Log::Warning(object.Name() + " has no " + std::string(property) + " to change");
    return run.Handle();
}

Tween Tween::Move(Object& object, const Vec3& to, float seconds)
{
    // Goes by "worldPlace" and not "position", which would drop the depth.
    return To(object, "worldPlace", ToValues(to), seconds);
}
Tween Tween::LocalMove(Object& object, const Vec3& to, float seconds)
{
    return To(object, "place", ToValues(to), seconds);
}
Tween Tween::Scale(Object& object, Vec2 to, float seconds)
{
    return To(object, "scale", ToValues(to), seconds);
}
Tween Tween::Fade(Object& object, float alpha, float seconds)
{
    return To(object, "alpha", {alpha}, seconds);
}

// It has no owner, so killing by object misses it unless SetOwner is called.
Tween Tween::Number(float from, float to, float seconds, std::function<void(float)> step)
{
    TweenRun& run = Start(TweenRun::Kind::NUMBER, seconds);
    run.from = {from};
    run.to = {to};
    run.step = std::move(step);
    return run.Handle();
}

Tween Tween::Shake(Object& object, float seconds, Vec2 strength, int vibrato, float randomness, bool fades)
{
    TweenRun& run = Start(TweenRun::Kind::SHAKE, seconds);
    run.SetOwner(object);
    run.shake.strength = strength;
    run.shake.randomness = randomness;
    // `vibrato` counts swings per second. With 10, half a second gives 5, and 0.1 seconds would
    // give 1 but is raised to 2.
    run.shake.swings = std::max(static_cast<int>(vibrato * seconds), 2);
    run.shake.fades = fades;
    return run.Handle();
}

Tween Tween::Sequence()
{
    return Start(TweenRun::Kind::SEQUENCE, 0).Handle();
}

Tween Tween::Append(Tween tween) const
{
    TweenRun* run = Run();
    TweenRun* part = tween.Run();
    // Nothing is added when either the sequence or the part has ended.
    if (run && part)
        run->Add(*part);
    return *this;
}

Tween Tween::AppendDelay(float seconds) const
{
    return Append(Start(TweenRun::Kind::NOTHING, seconds).Handle());
}

Tween Tween::AppendCall(std::function<void()> call) const
{
    // A part without length, whose completion makes the call when the sequence gets there.
    return Append(Start(TweenRun::Kind::NOTHING, 0).Handle().OnComplete(std::move(call)));
}

TweenRun* Tween::Run() const
{
    // A run may serve another tween later. The generation tells them apart, so an old handle can't
    // change the newer one.
    return _run && _run->Is(_generation) ? _run : nullptr;
}

bool Tween::IsRunning() const
{
    return Run() != nullptr;
}

Tween Tween::SetEase(Ease ease) const
{
    if (TweenRun* run = Run())
        run->ease = ease;
    return *this;
}

Tween Tween::SetDelay(float seconds) const
{
    // A negative delay counts as none.
    if (TweenRun* run = Run())
        run->delay = std::max(seconds, 0.f);
    return *this;
}

Tween Tween::SetLoops(int passes, LoopKind kind) const
{
    if (TweenRun* run = Run())
    {
        // -1 repeats without end, 0 is raised to one pass, and 3 stays 3.
        run->loops = passes < 0 ? ENDLESS : std::max(passes, 1);
        run->loopKind = kind;
    }
    return *this;
}

Tween Tween::SetId(std::string_view id) const
{
    if (TweenRun* run = Run())
        run->id = id;
    return *this;
}

Tween Tween::SetOwner(Object& owner) const
{
    if (TweenRun* run = Run())
        run->SetOwner(owner);
    return *this;
}

Tween Tween::OnComplete(std::function<void()> call) const
{
    if (TweenRun* run = Run())
        run->complete = std::move(call);
    return *this;
}

void Tween::Kill(bool complete) const
{
    if (TweenRun* run = Run())
        run->Kill(complete);
}

void Tween::Kill(const Object& object, bool complete)
{
    World::Current().System<Tweens>().ForEach(
        [&](TweenRun& run)
        {
            // Goes by the owner, not by what the tween changes, so it also finds numbers and
            // sequences that were given this object with SetOwner.
            if (run.Owner() == &object)
                run.Kill(complete);
        });
}

void Tween::Kill(std::string_view id, bool complete)
{
    World::Current().System<Tweens>().ForEach(
        [&](TweenRun& run)
        {
            if (run.id == id)
                run.Kill(complete);
        });
}
}
