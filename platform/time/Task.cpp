/*
 * Keeps a list of living task frames, which their constructor and destructor maintain, and resumes
 * those whose waits are over when Run polls them. A task that ends hands control straight to the
 * first task awaiting it; later ones learn of it by polling. A frame is freed when it has no
 * holders and is either done or abandoned.
 */
#include "platform/time/Task.h"

#include "platform/scene/Guard.h"
#include "platform/time/Tasks.h"

#include <algorithm>

namespace platform
{
namespace
{
// In the order of their start; ended ones leave a gap until the next round.
std::vector<TaskFrame*>& AllFrames()
{
    static auto* frames = new std::vector<TaskFrame*>; // Tasks may outlive every other static.
    return *frames;
}
}

TaskFrame::TaskFrame(const char* function)
    : _run(TaskRun::Current()), _function(function), _place(AllFrames().size())
{
    AllFrames().push_back(this);
}

TaskFrame::~TaskFrame()
{
    // Only blanked, not erased, since Run may be walking the list by index.
    AllFrames()[_place] = nullptr;
    if (_inner)
        _inner->_outer = nullptr;
    if (_outer)
        _outer->_inner = nullptr;
}

void TaskFrame::Await(TaskFrame& inner)
{
    if (inner._outer)
        return;
    _inner = &inner;
    inner._outer = this;
}

void TaskFrame::Resume()
{
    const TaskRun::Scope scope(_run);
    // Cleared first, because the coroutine sets its next wait while it runs.
    _wait = nullptr;
    _self.resume();
}

void TaskFrame::LetGo()
{
    if (--_holders == 0 && _done)
        Free();
}

std::coroutine_handle<> TaskFrame::Finish() noexcept
{
    _done = true;
    if (_holders == 0)
    {
        // Destroys this very frame, so no member may be touched afterwards.
        Free();
        return std::noop_coroutine();
    }
    if (!_outer || _outer->IsAbandoned())
        return std::noop_coroutine();
    _outer->_inner = nullptr;
    // That wait ends as the outer task goes on, so Run must not poll it again.
    _outer->_wait = nullptr;
    TaskRun::Current() = _outer->_run;
    return std::exchange(_outer, nullptr)->_self;
}

void TaskFrame::Free()
{
    if (!_isErrorTaken)
        LogThrown(_error, _function);
    _self.destroy();
}

Tasks::~Tasks()
{
    AbandonAll();
    FreeAbandoned();
}

void Tasks::AbandonAll()
{
    // A fresh state also reaches tasks that have no run, and leaves a TaskRun's own state
    // unmarked.
    auto ended = std::make_shared<TaskRun::State>(TaskRun::State{true});
    for (TaskFrame* frame : AllFrames())
    {
        if (frame)
            frame->_run = ended;
    }
}

void Tasks::Run()
{
    // Tasks started meanwhile have had their turn in this frame.
    auto& frames = AllFrames();
    const size_t count = frames.size();
    for (size_t i = 0; i < count; ++i)
    {
        TaskFrame* frame = frames[i];
        const bool isOver = frame && frame->_wait && !frame->IsAbandoned() && frame->_wait->IsOver();
        if (isOver && !frame->IsAbandoned()) // Its condition may have abandoned it.
            frame->Resume();
    }

    std::erase(frames, nullptr);
    for (size_t i = 0; i < frames.size(); ++i)
        frames[i]->_place = i;
}

void Tasks::FreeAbandoned()
{
    const auto isOver = [](const TaskFrame* frame)
    { return frame && frame->_holders == 0 && frame->IsAbandoned(); };

    // Freeing one lets go of those that it held.
    auto& frames = AllFrames();
    // Searches from the start each time, because destroying a frame can blank other entries or
    // leave further frames without holders.
    for (auto over = std::ranges::find_if(frames, isOver); over != frames.end();
         over = std::ranges::find_if(frames, isOver))
        (*over)->_self.destroy();
}

int Tasks::Count()
{
    const auto& frames = AllFrames();
    return static_cast<int>(frames.size() - std::count(frames.begin(), frames.end(), nullptr));
}
}
