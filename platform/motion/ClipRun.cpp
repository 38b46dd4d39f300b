/*
 * Steps one clip through time. Start resets the run, Advance only adds seconds, and Next, called
 * until it gives NOTHING, then hands out events and ends one at a time and takes a loop back to
 * its beginning. The clip is held by pointer and must outlive the run.
 */
#include "platform/motion/ClipRun.h"

#include "platform/time/Random.h"

#include <algorithm>
#include <cmath>

namespace platform
{
namespace
{
constexpr size_t NO_KEY = static_cast<size_t>(-1);
}

void ClipRun::Start(const AnimationClip& clip, bool loops)
{
    _clip = &clip;
    _loops = loops && clip.length > ROUNDING; // A shorter one would end endlessly in a single frame.
    _time = _loops && clip.staggered ? Random::ForLooks().Range(0.f, clip.length) : 0;
    _passes = 0;
    // A staggered start skips the events before its random time in the first pass.
    _nextEvent = std::ranges::lower_bound(clip.events, _time, {}, &ClipEvent::time) - clip.events.begin();
    _keys.assign(clip.tracks.size(), NO_KEY);
}

ClipRun::Passed ClipRun::Next()
{
    if (!_clip)
        return Passed::NOTHING;
    if (_nextEvent < _clip->events.size() && _clip->events[_nextEvent].time <= _time + ROUNDING)
    {
        ++_nextEvent;
        return Passed::EVENT;
    }
    if (_time + ROUNDING < _clip->length || (!_loops && _passes > 0))
        return Passed::NOTHING;
    ++_passes;
    if (_loops)
    {
        // The overshoot stays: 2.5 s into a 1 s loop give two ENDs and leave 0.5 s.
        _time = std::max(_time - _clip->length, 0.f);
        _nextEvent = 0;
    }
    return Passed::END;
}

bool ClipRun::IsOver() const
{
    return !_clip || (!_loops && _time + ROUNDING >= _clip->length);
}

float ClipRun::Progress() const
{
    if (!_clip)
        return 0;
    return _clip->length > 0 ? (_loops ? static_cast<float>(_passes) : 0) + _time / _clip->length : 1;
}

Values ClipRun::Sample(size_t track, bool& newKey)
{
    const size_t last = _keys[track];
    // Until Next has run, the time of a loop can lie beyond its length.
    const float time = _loops ? std::fmod(_time, _clip->length) : _time;
    const Values values = _clip->tracks[track].Sample(time, _keys[track]);
    newKey = _keys[track] != last;
    return values;
}
}
