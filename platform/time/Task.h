#pragma once

#include "platform/time/FramePool.h"
#include "platform/time/Wait.h"

#include <coroutine>
#include <exception>
#include <memory>
#include <optional>
#include <source_location>
#include <utility>
#include <vector>

namespace platform
{
// All tasks that were started inside one call, with those that they start. It can be abandoned
// as a whole: none of them resumes again, and none of their code runs but destructors.
//
//   _startUp.Start([this] { return Co_StartUp(); });
//   _startUp.Abandon();
class TaskRun
{
public:
    struct State
    {
        bool abandoned = false;
    };

    // After Abandon, a new start begins a new run.
    template <class Call>
    auto Start(Call call)
    {
        if (!_state || _state->abandoned)
            _state = std::make_shared<State>();
        const Scope scope(_state);
        return call();
    }
    void Abandon();

    // While it lives, new tasks belong to the run.
    class Scope
    {
    public:
        explicit Scope(std::shared_ptr<State> run);
        ~Scope();

    private:
        std::shared_ptr<State> _outer;
    };

private:
    std::shared_ptr<State> _state;
};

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

    void Await(TaskFrame& inner);
    void Resume();
    void LetGo();                              // nobody holds the task any more
    std::coroutine_handle<> Finish() noexcept; // gives what goes on after it
    void LogError() const;
    bool IsAbandoned() const { return _run && _run->abandoned; }

    std::coroutine_handle<> _self;
    std::shared_ptr<TaskRun::State> _run;
    Wait* _wait = nullptr;
    TaskFrame* _outer = nullptr; // the task that awaits this one
    TaskFrame* _inner = nullptr; // the task that this one awaits
    std::exception_ptr _error;
    const char* _function;
    size_t _place; // among all tasks
    bool _alone = false;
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
};

// Work on the main thread that lasts longer than a call and belongs to no object: it starts at
// once, waits in real time (Delay, NextFrame, Until) and goes on whether or not anyone holds it.
// An error reaches whoever awaits the task, else the log.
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
    // Once it is done: its value, or its error thrown. To be taken once.
    T Result()
    {
        auto& promise = _frame.promise();
        if (promise._error)
            std::rethrow_exception(std::exchange(promise._error, nullptr));
        return promise.Take();
    }

    bool await_ready() const { return IsDone(); }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> outer)
    {
        outer.promise().Await(_frame.promise());
    }
    T await_resume() { return Result(); }

private:
    explicit Task(std::coroutine_handle<promise_type> frame) : _frame(frame) {}

    std::coroutine_handle<promise_type> _frame;
};

// Awaits all of them, also when one fails; then throws the first error.
Task<> WhenAll(std::vector<Task<>> tasks);

}
