#pragma once

#include "platform/time/FramePool.h"
#include "platform/time/TaskRun.h"
#include "platform/time/Wait.h"

#include <concepts>
#include <coroutine>
#include <exception>
#include <memory>
#include <optional>
#include <source_location>
#include <utility>

namespace platform
{
// What the coroutines of all tasks have in common.
class TaskFrame : public PooledFrame
{
public:
    void SuspendOn(Wait& wait) { _wait = &wait; }

protected:
    explicit TaskFrame(const char* function);
    ~TaskFrame();

    friend class Tasks;
    template <class>
    friend class Task;

    void Await(TaskFrame& inner); // The first to ask goes on the moment that it ends.
    void Resume();
    void LetGo();                              // Counts one holder less.
    std::coroutine_handle<> Finish() noexcept; // Gives what goes on after it.
    void Free();
    bool IsAbandoned() const { return _run && _run->abandoned; }

    std::coroutine_handle<> _self;
    std::shared_ptr<TaskRun::State> _run;
    Wait* _wait = nullptr;
    TaskFrame* _outer = nullptr; // The first task that awaits this one.
    TaskFrame* _inner = nullptr; // The task that this one awaits.
    std::exception_ptr _error;
    const char* _function;
    size_t _place; // Its place among all tasks.
    int _holders = 1;
    bool _isErrorTaken = false;
    bool _done = false;
};

template <class T>
class TaskResult : public TaskFrame
{
public:
    using TaskFrame::TaskFrame;
    template <class U>
    void return_value(U&& value)
    {
        _value.emplace(std::forward<U>(value));
    }
    T Take() { return std::move(*_value); }
    T Copy() const { return *_value; }

private:
    std::optional<T> _value;
};

template <>
class TaskResult<void> : public TaskFrame
{
public:
    using TaskFrame::TaskFrame;
    void return_void() const {}
    void Take() const {}
    void Copy() const {}
};

// Work on the main thread that lasts longer than a call and belongs to no object: it starts at
// once, waits in real time (Delay, NextFrame, Until) and goes on whether or not anyone holds it.
// An error reaches whoever awaits the task, else the log.
//
// Tasks and routines can await it, any number of them. If it is abandoned they never go on.
template <class T = void>
class Task
{
public:
    class promise_type : public TaskResult<T>
    {
    public:
        promise_type(std::source_location where = std::source_location::current())
            : TaskResult<T>(where.function_name())
        {
        }
        Task get_return_object()
        {
            auto frame = std::coroutine_handle<promise_type>::from_promise(*this);
            this->_self = frame;
            return Task(frame);
        }
        std::suspend_never initial_suspend() const { return {}; }
        auto final_suspend() noexcept
        {
            struct Final
            {
                bool await_ready() noexcept { return false; }
                std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> frame) noexcept
                {
                    return frame.promise().Finish();
                }
                void await_resume() noexcept {}
            };
            return Final{};
        }
        void unhandled_exception() { this->_error = std::current_exception(); }
    };

    Task(Task&& other) noexcept : _frame(std::exchange(other._frame, nullptr)) {}
    Task& operator=(Task&& other) noexcept
    {
        std::swap(_frame, other._frame);
        return *this;
    }
    ~Task()
    {
        if (_frame)
            _frame.promise().LetGo();
    }

    bool IsDone() const { return _frame.promise()._done; }
    // The value of a task that is done; throws its error if it has one. Can be taken once.
    T Result() { return Outcome().Take(); }

    // A task that has a name keeps its value, and each who awaits it gets a copy.
    auto operator co_await() const& { return End<std::is_copy_constructible_v<T>>(Share()); }
    auto operator co_await() && { return End<false>(std::move(*this)); }

private:
    // Holds the task for as long as the wait lasts.
    template <bool COPIES>
    class End final : public Wait
    {
    public:
        explicit End(Task task) : _task(std::move(task)) {}
        bool Ready() override { return _task.IsDone(); }
        bool await_ready() const { return _task.IsDone(); }
        template <class Promise>
        void await_suspend(std::coroutine_handle<Promise> waiting)
        {
            Wait::await_suspend(waiting);
            if constexpr (std::derived_from<Promise, TaskFrame>)
                _task.Notify(waiting.promise());
        }
        T await_resume()
        {
            if constexpr (COPIES)
                return _task.Outcome().Copy();
            else
                return _task.Result();
        }

    private:
        Task _task;
    };

    explicit Task(std::coroutine_handle<promise_type> frame) : _frame(frame) {}

    Task Share() const
    {
        ++_frame.promise()._holders;
        return Task(_frame);
    }
    void Notify(TaskFrame& waiting) const { waiting.Await(_frame.promise()); }
    promise_type& Outcome() const
    {
        promise_type& promise = _frame.promise();
        promise._isErrorTaken = true;
        if (promise._error)
            std::rethrow_exception(promise._error);
        return promise;
    }

    std::coroutine_handle<promise_type> _frame;
};
}
