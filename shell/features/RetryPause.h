#pragma once

#include "platform/time/Time.h"
#include "server/api/transport/ServerRequestManager.h"

#include <algorithm>

namespace game
{
// When to ask the server again for what is missing: soon at first. What the player does waits behind a call
// that has no answer, so he meets that ever more seldom. A broken line costs nobody time, and is tried until
// it is back.
class RetryPause
{
public:
    bool IsOver() const { return platform::Time::UnscaledNow() >= _end; }
    void Begin() { Wait(SOON); } // Called when something else has begun to be missing.
    void OnAnswer(bool success)
    {
        const bool isFree = success || ServerRequestManager::Instance().IsLineBroken();
        Wait(isFree ? SOON : std::max(FIRST_REST, 2 * _length));
    }

private:
    static constexpr double SOON = 5; // seconds
    static constexpr double FIRST_REST = 60;

    void Wait(double seconds)
    {
        _length = seconds;
        _end = platform::Time::UnscaledNow() + seconds;
    }

    double _length = SOON;
    double _end = 0; // In the game's running time.
};
}
