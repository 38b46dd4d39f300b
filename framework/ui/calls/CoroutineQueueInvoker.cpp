/*
 * Add collects the steps, Start hands one driving routine to the parent, and that routine awaits
 * the steps in turn, asking the validators after each. Clear is the common end and marks the queue
 * spent, so a later Add is dropped.
 */
#include "framework/ui/calls/CoroutineQueueInvoker.h"

namespace game
{
CoroutineQueueInvoker& CoroutineQueueInvoker::Add(platform::Routine inRoutine)
{
    // Read first, because the move below gives the routine away.
    const std::string_view name = inRoutine.Function();
    if (!_isSpent && !name.empty())
        _process.push_back({std::move(inRoutine), name});
    return *this;
}

std::string_view CoroutineQueueInvoker::operator[](int index) const
{
    return index >= 0 && index < std::ssize(_process) ? _process[index].name : std::string_view();
}

void CoroutineQueueInvoker::Start(std::function<void(bool)> inComplete, platform::Behaviour& inParent)
{
    if (_process.empty())
        return;
    _parent = &inParent;
    inParent.StartRoutine(Co_Run(std::move(inComplete)));
}

platform::Routine CoroutineQueueInvoker::Co_Run(std::function<void(bool)> complete)
{
    bool result = true;
    // A CurrentStep of 2 set beforehand with four steps runs 2 and 3; the usual -1 becomes 0.
    for (int step = std::max(CurrentStep, 0); result && step < std::ssize(_process); ++step)
    {
        CurrentStep = step;
        co_await _parent->StartRoutine(std::move(_process[step].routine));
        result = IsValid();
    }
    // Called before Clear, because Clear stops the parent's routines, and this one is among them.
    if (complete)
        complete(result);
    Clear();
}

bool CoroutineQueueInvoker::IsValid()
{
    bool answer = true;
    // It goes over a copy, because one of them may clear the queue.
    for (const ProcessValidateEvent& validate : std::vector(OnProcessDone))
        answer = validate(CurrentStep, static_cast<int>(_process.size()) - 1, *this);
    return answer;
}

void CoroutineQueueInvoker::Clear()
{
    if (_parent)
        _parent->StopRoutines();
    _process.clear();
    OnProcessDone.clear();
    CurrentStep = -1;
    _parent = nullptr;
    _isSpent = true;
}
}
