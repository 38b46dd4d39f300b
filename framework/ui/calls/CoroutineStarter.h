#pragma once

#include "platform/time/Routine.h"

#include <functional>
#include <memory>
#include <vector>

namespace game
{
// Runs one routine at a time: a new one replaces the one before.
// Given by the interface, not used by the game.
class CoroutineStarter
{
public:
    // Nothing starts without a behaviour or on an inactive one, and the log gets a warning.
    platform::RoutineHandle Start(platform::Behaviour* mono, platform::Routine routine,
                                  std::function<void()> onComplete = {});
    void Stop(); // Calls no callback.
    void AddOnComplete(std::function<void()> callback);
    bool IsRun() const { return _state->run.IsRunning(); }

private:
    struct State
    {
        platform::RoutineHandle run;
        std::vector<std::function<void()>> callbacks;
    };
    static platform::Routine Co_Run(platform::Routine routine, std::shared_ptr<State> state);

    std::shared_ptr<State> _state = std::make_shared<State>(); // The routine may outlive this.
};
}
