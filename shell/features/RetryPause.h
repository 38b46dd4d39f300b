#pragma once

#include "platform/time/Time.h"

#include <algorithm>

namespace game
{
// When to ask the server again for what is missing: soon at first, and then ever more seldom, up to every ten
// minutes, whatever has failed. What the player does waits behind a call that has no answer, and a server
// that has just fallen hears all phones at once.
class RetryPause
{
public:
    explicit RetryPause(double longest = 600) : _longest(longest) {}

    bool IsOver() const { return platform::Time::UnscaledNow() >= _end; }
    void Begin() { Wait(SOON); } // Called when something has begun to be missing.
    void OnAnswer(bool success) { Wait(success ? SOON : std::clamp(2 * _length, FIRST_REST, _longest)); }
    void EndWithin(double seconds) { _end = std::min(_end, platform::Time::UnscaledNow() + seconds); }
    void End() // It asks at once: when the phone is back online, or another answer has come at last.
    {
        _length = SOON;
        _end = 0;
    }

private:
    static constexpr double SOON = 5; // seconds
    static constexpr double FIRST_REST = 60;

    void Wait(double seconds)
    {
        _length = seconds;
        _end = platform::Time::UnscaledNow() + seconds;
    }

    double _longest;
    double _length = SOON;
    double _end = 0; // In the game's running time.
};
}
