/*
 * Wraps the given routine in Co_Run, which awaits it and then calls the collected callbacks. The
 * handle and the callbacks lie in a State shared with the wrapper, so it can finish without
 * touching the starter.
 */
#include "framework/ui/calls/CoroutineStarter.h"

#include "platform/device/Log.h"
#include "platform/scene/Object.h"

namespace game
{
using platform::Log;

platform::RoutineHandle CoroutineStarter::Start(platform::Behaviour* mono, platform::Routine routine,
                                                std::function<void()> onComplete)
{
    Stop();
    if (!mono)
    {
        Log::Warning("[CoroutineStarter::Start] mono가 null입니다!!");
        return {};
    }
    if (!mono->GetObject().IsActive())
    {
        Log::Warning("[CoroutineStarter::Start] mono가 active되어 있지 않습니다!! // mono.name = " +
                     mono->GetObject().Name());
        return {};
    }
    // Drops what was added for an earlier run, so AddOnComplete has to come after Start.
    _state->callbacks.clear();
    AddOnComplete(std::move(onComplete));
    const platform::RoutineHandle run = mono->StartRoutine(Co_Run(std::move(routine), _state));
    if (run.IsRunning()) // Else it is over already, and its callbacks may have started the next.
        _state->run = run;
    return run;
}

platform::Routine CoroutineStarter::Co_Run(platform::Routine routine, std::shared_ptr<State> state)
{
    co_await std::move(routine);
    // Cleared before the callbacks run: one of them may call Start, whose Stop would otherwise hit
    // this very routine. The list is emptied first too, so callbacks added meanwhile belong to the
    // next run.
    state->run = {};
    for (const auto& callback : std::exchange(state->callbacks, {}))
        callback();
}

void CoroutineStarter::Stop()
{
    std::exchange(_state->run, {}).Stop();
}

void CoroutineStarter::AddOnComplete(std::function<void()> callback)
{
    if (callback)
        _state->callbacks.push_back(std::move(callback));
}
}
