#pragma once

#include "platform/motion/ClipBook.h"

namespace platform
{
// One clip on its way: where it stands, and which events it has passed.
class ClipRun
{
public:
    const AnimationClip* Clip() const { return _clip; } // Null while nothing runs.
    bool Loops() const { return _loops; }
    int Passes() const { return _passes; } // How many passes are complete.

    void Start(const AnimationClip& clip, bool loops);
    void Clear() { _clip = nullptr; }
    void Advance(float seconds) { _time += seconds; }

    // Goes through what the last steps have passed, one by one, until there is nothing more.
    enum class Passed
    {
        NOTHING,
        EVENT, // Event() tells which.
        END,   // The clip has ended. A loop begins anew.
    };
    Passed Next();
    const ClipEvent& Event() const { return _clip->events[_nextEvent - 1]; }

    bool IsOver() const;    // Nothing runs, or it stands at its last pose.
    float Progress() const; // Counted in lengths; goes on beyond 1 in loops.
    // Gives a track's values at the present time, and tells whether the track has reached another key.
    Values Sample(size_t track, bool& newKey);

private:
    static constexpr float ROUNDING = 1e-5f;

    const AnimationClip* _clip = nullptr;
    bool _loops = false;
    float _time = 0; // The time in this pass.
    int _passes = 0;
    size_t _nextEvent = 0;
    std::vector<size_t> _keys; // Where each track stands.
};
}
