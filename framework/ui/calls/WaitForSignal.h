#pragma once

#include "platform/time/Routine.h"

namespace game
{
// A flag that a routine can wait for. One signal lets one wait through, also one that begins later.
struct WaitForSignal : platform::Mortal
{
    bool signal = false;

    void Signal() { signal = true; }
    void Reset() { signal = false; }

    // Gives up once more than so many seconds of game time have passed; 0 waits for as long as
    // the flag exists.
    platform::Routine Wait(float inTimeout = 0)
    {
        const platform::Ref<WaitForSignal> self = this;
        float elapsed = 0;
        while (!signal && !(inTimeout > 0 && elapsed > inTimeout))
        {
            co_await platform::NextFrame();
            if (!self)
                co_return;
            elapsed += platform::Time::Delta();
        }
        signal = false;
    }
};
}
