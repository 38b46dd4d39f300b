/*
 * Keeps the run that new task frames join: a Scope swaps in another and puts the former back, so
 * scopes must nest.
 */
#include "platform/time/TaskRun.h"

#include <utility>

namespace platform
{
std::shared_ptr<TaskRun::State>& TaskRun::Current()
{
    static auto* run = new std::shared_ptr<State>; // Tasks may outlive every other static.
    return *run;
}

void TaskRun::Abandon()
{
    if (_state)
        _state->abandoned = true;
}

TaskRun::Scope::Scope(std::shared_ptr<State> run) : _outer(std::exchange(Current(), std::move(run))) {}

TaskRun::Scope::~Scope()
{
    Current() = std::move(_outer);
}
}
