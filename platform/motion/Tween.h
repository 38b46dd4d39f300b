#pragma once

#include "platform/draw/Color.h"
#include "platform/motion/Ease.h"
#include "platform/motion/Property.h"
#include "platform/time/Wait.h"

#include <functional>
#include <string_view>

namespace platform
{
class TweenRun;
class TweenEnd;

enum class LoopKind
{
    RESTART,
    YOYO, // Every second pass runs backwards.
};

// A change over time, on its way from the moment that it is made:
//
//   Tween::LocalMove(ball, {0, 76}, 0.3f).SetEase(Ease::OUT_BACK).OnComplete([this] { Land(); });
//   co_await Tween::Fade(panel, 0, 0.2f);
//
// It starts from how the object is when its delay is over, follows scaled game time, also while
// the object is hidden, and ends unfinished when the object is destroyed. Copies mean the same
// run; what is asked of one that is over does nothing.
//
// A second tween of the same property doesn't replace the first, and a routine that is cut while it awaits a
// tween leaves that tween running. So whoever uses an object again ends its tweens first:
// Tween::Kill(object).
class Tween
{
public:
    Tween() = default;

    static Tween Move(Object& object, const Vec3& to, float seconds); // Moves in the world's coordinates.
    static Tween LocalMove(Object& object, const Vec3& to, float seconds);
    static Tween Scale(Object& object, Vec2 to, float seconds);
    static Tween Scale(Object& object, float to, float seconds) { return Scale(object, {to, to}, seconds); }
    static Tween Fade(Object& object, float alpha, float seconds);
    // Any registered property; without it, the object has nothing to change.
    static Tween To(Object& object, std::string_view property, const Values& to, float seconds);
    static Tween Number(float from, float to, float seconds, std::function<void(float)> step);
    // Trembles around wherever the object stands, `vibrato` times a second. Randomness is how far
    // a swing may turn away from the opposite of the last one, in degrees.
    static Tween Shake(Object& object, float seconds, float strength, int vibrato = 10, float randomness = 90,
                       bool fades = true)
    {
        return Shake(object, seconds, Vec2{strength, strength}, vibrato, randomness, fades);
    }
    // Shakes with a strength of its own along each axis.
    static Tween Shake(Object& object, float seconds, Vec2 strength, int vibrato = 10, float randomness = 90,
                       bool fades = true);

    // One after another. What is appended runs as part of the sequence from then on.
    static Tween Sequence();
    Tween Append(Tween tween) const;
    Tween AppendDelay(float seconds) const;
    Tween AppendCall(std::function<void()> call) const;

    Tween SetEase(Ease ease) const;
    Tween SetDelay(float seconds) const;
    static constexpr int ENDLESS = -1;
    Tween SetLoops(int passes, LoopKind kind = LoopKind::RESTART) const;
    Tween SetId(std::string_view id) const;
    // The tween ends with this object. Only numbers and sequences need it; a sequence belongs to the object
    // of its first tween unless told otherwise.
    Tween SetOwner(Object& owner) const;
    Tween OnComplete(std::function<void()> call) const;

    bool IsRunning() const;
    // Stops where it is, or jumps to its end and reports completion.
    void Kill(bool complete = false) const;
    static void Kill(const Object& object, bool complete = false); // Ends all tweens of the object.
    static void Kill(std::string_view id, bool complete = false);

    // Waits until it is over, also by being killed.
    TweenEnd operator co_await() const;

private:
    friend class TweenRun;
    Tween(TweenRun* run, uint32_t generation) : _run(run), _generation(generation) {}
    TweenRun* Run() const; // Null when it is over.

    TweenRun* _run = nullptr;
    uint32_t _generation = 0;
};

class TweenEnd final : public Wait
{
public:
    explicit TweenEnd(Tween tween) : _tween(tween) {}
    bool await_ready() const { return !_tween.IsRunning(); }
    bool Ready() override { return !_tween.IsRunning(); }

private:
    Tween _tween;
};

inline TweenEnd Tween::operator co_await() const
{
    return TweenEnd(*this);
}
}
