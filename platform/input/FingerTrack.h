#pragma once

#include "platform/input/Finger.h"

#include <vector>

namespace platform
{
// What a finger does from its first touch on, until all of it has been shown: one phase a frame.
class FingerTrack
{
public:
    FingerTrack(int id, Vec2 place);

    int Id() const { return _finger.id; }
    bool IsReleased() const { return _isReleased; }
    bool IsOver() const { return _finger.IsOver(); }
    bool Rests() const; // It has been there for a while, and hardly moves.

    void Move(Vec2 place, double age); // Seconds before the next frame, below 0 for after.
    void Release(bool canceled);

    // Once a frame, also while it waits for an earlier touch of the same finger.
    void MeasureVelocity();
    const Finger& ShowNext();

private:
    struct Step
    {
        Vec2 way;
        double age = 0;
    };

    FingerPhase NextPhase() const;
    void Count(Vec2 way, double moment);

    Finger _finger; // As it was shown last.
    Vec2 _start;
    Vec2 _place;              // Where it is by now.
    std::vector<Step> _steps; // Since the last frame.
    double _since = 0;        // The moment at which it came down.
    double _measured = 0;     // The moment up to which its velocity counts.
    bool _isShown = false;
    bool _isReleased = false;
    bool _isCanceled = false;
};
}
