#pragma once

#include "platform/time/Routine.h"

#include <memory>

namespace game
{
// A callback that a routine waits for. It may be called at once, or when the routine is long gone.
//
//     const AwaitedCallback shown;
//     part.PlayAnimator(state, shown);
//     co_await shown.Wait();
class AwaitedCallback
{
public:
    void operator()() const { _signal->Raise(); }
    // Takes no frame when the call has come already.
    platform::Routine Wait() const
    {
        if (!_signal->IsRaised())
            co_await _signal->Wait();
    }

private:
    std::shared_ptr<platform::Signal> _signal = std::make_shared<platform::Signal>();
};
}
