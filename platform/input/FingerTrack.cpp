#include "platform/input/FingerTrack.h"

#include "platform/time/Time.h"

namespace platform
{
FingerTrack::FingerTrack(int id, Vec2 place) : _start(place), _place(place), _since(Time::UnscaledNow())
{
    _finger.id = id;
    _finger.position = place;
}

bool FingerTrack::Rests() const
{
    constexpr double A_WHILE = 1;   // second
    constexpr float TREMBLING = 50; // pixels a second
    return Time::UnscaledNow() - _since > A_WHILE && _finger.velocity.Length() < TREMBLING;
}

void FingerTrack::Move(Vec2 place, double age)
{
    _steps.push_back({place - std::exchange(_place, place), age});
}

void FingerTrack::Release(bool canceled)
{
    _isReleased = true;
    _isCanceled = canceled;
}

// ---- Phases

const Finger& FingerTrack::ShowNext()
{
    _finger.phase = NextPhase();
    if (std::exchange(_isShown, true))
        _finger.delta = _place - std::exchange(_finger.position, _place);
    return _finger;
}

// A finger that is lifted has shown all of its way before, unless it has hardly left its place: a tap needn't
// wait for that.
FingerPhase FingerTrack::NextPhase() const
{
    constexpr float TREMBLE = 10; // pixels
    if (!_isShown)
        return FingerPhase::BEGAN;
    if (_isCanceled)
        return FingerPhase::CANCELED;
    const bool isTap = (_place - _start).Length() < TREMBLE;
    if (_isReleased && (isTap || _place == _finger.position))
        return FingerPhase::ENDED;
    return _place == _finger.position ? FingerPhase::STATIONARY : FingerPhase::MOVED;
}

// ---- Velocity

// A lifted finger keeps what it had.
void FingerTrack::MeasureVelocity()
{
    const double now = Time::UnscaledNow();
    for (const Step& step : _steps)
        Count(step.way, now - step.age);
    if (_steps.empty() && !_isReleased && now > _measured)
        Count({}, now);
    _steps.clear();
}

// The latest moments count most. The way is taken as gone in the middle of its time.
void FingerTrack::Count(Vec2 way, double moment)
{
    constexpr float WEIGHT = 9; // a second
    const auto seconds = static_cast<float>(std::max(moment - std::exchange(_measured, moment), 0.0));
    const float fading = std::exp(-WEIGHT * seconds / 2);
    _finger.velocity = (_finger.velocity * fading + way * WEIGHT) * fading;
}
}
