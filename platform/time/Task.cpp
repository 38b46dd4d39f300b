#include "platform/time/Task.h"

#include "platform/device/Log.h"
#include "platform/time/Tasks.h"

#include <algorithm>

namespace platform
{
namespace
{
// In the order of their start; ended ones leave a gap until the next round.
std::vector<TaskFrame*>& AllFrames()
{
    static auto* frames = new std::vector<TaskFrame*>; // tasks may outlive every other static
    return *frames;
}

std::shared_ptr<TaskRun::State>& CurrentRun()
{
    static auto* run = new std::shared_ptr<TaskRun::State>;
    return *run;
}
}

void TaskRun::Abandon()
{
    if (_state)
        _state->abandoned = true;
}

TaskRun::Scope::Scope(std::shared_ptr<State> run) : _outer(std::exchange(CurrentRun(), std::move(run))) {}

TaskRun::Scope::~Scope()
{
    CurrentRun() = std::move(_outer);
}

TaskFrame::TaskFrame(const char* function)
    : _run(CurrentRun()), _function(function), _place(AllFrames().size())
{
    AllFrames().push_back(this);
}

TaskFrame::~TaskFrame()
{
    AllFrames()[_place] = nullptr;
    if (_inner)
        _inner->_outer = nullptr;
    if (_outer)
        _outer->_inner = nullptr;
}

void TaskFrame::Await(TaskFrame& inner)
{
    _inner = &inner;
    inner._outer = this;
}

void TaskFrame::Resume()
{
    const TaskRun::Scope scope(_run);
    _wait = nullptr;
    _self.resume();
}

void TaskFrame::LetGo()
{
    if (!_done)
    {
        _alone = true;
        return;
    }
    LogError();
    _self.destroy();
}

std::coroutine_handle<> TaskFrame::Finish() noexcept
{
    _done = true;
    if (_alone)
    {
        LogError();
        _self.destroy();
        return std::noop_coroutine();
    }
    if (!_outer || _outer->IsAbandoned())
        return std::noop_coroutine();
    _outer->_inner = nullptr;
    CurrentRun() = _outer->_run;
    return std::exchange(_outer, nullptr)->_self;
}

void TaskFrame::LogError() const
{
    if (!_error)
        return;
    try
    {
        std::rethrow_exception(_error);
    }
    catch (...)
    {
        Log::Exception(_function);
    }
}

Tasks::~Tasks()
{
    auto ended = std::make_shared<TaskRun::State>(TaskRun::State{true});
    for (TaskFrame* frame : AllFrames())
    {
        if (frame)
            frame->_run = ended;
    }
    FreeAbandoned();
}

void Tasks::Run()
{
    auto& frames = AllFrames();
    for (size_t i = 0; i < frames.size(); ++i)
    {
        TaskFrame* frame = frames[i];
        if (frame && frame->_wait && !frame->IsAbandoned() && frame->_wait->Ready())
            frame->Resume();
    }

    std::erase(frames, nullptr);
    for (size_t i = 0; i < frames.size(); ++i)
        frames[i]->_place = i;
}

void Tasks::FreeAbandoned()
{
    const auto isOver = [](const TaskFrame* frame) { return frame && frame->_alone && frame->IsAbandoned(); };

    // Freeing one lets go of those that it held.
    auto& frames = AllFrames();
    for (auto over = std::ranges::find_if(frames, isOver); over != frames.end();
         over = std::ranges::find_if(frames, isOver))
        (*over)->_self.destroy();
}

int Tasks::Count()
{
    const auto& frames = AllFrames();
    return static_cast<int>(frames.size() - std::count(frames.begin(), frames.end(), nullptr));
}

Task<> WhenAll(std::vector<Task<>> tasks)
{
    std::exception_ptr first;
    for (Task<>& task : tasks)
    {
        try
        {
            co_await task;
        }
        catch (...)
        {
            if (!first)
                first = std::current_exception();
        }
    }
    if (first)
        std::rethrow_exception(first);
}
}
