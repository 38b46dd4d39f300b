#pragma once

#include "platform/time/FramePool.h"
#include "platform/time/Wait.h"

#include <coroutine>
#include <exception>
#include <source_location>
#include <string_view>
#include <utility>
#include <vector>

namespace platform
{
class Behaviour;
class RoutineRun;

// A sequence of steps spread over many frames, written as a coroutine:
//
//   Routine Door::Co_Open()
//   {
//       Play("creak");
//       co_await Seconds(0.5f);
//       co_await Co_Swing();      // another routine, run to its end
//       const int coins = co_await LoadCoins();   // a task, which goes on if this routine is stopped
//   }
//
// It does nothing until a behaviour starts it (Behaviour::StartRoutine) or another awaits it.
class [[nodiscard]] Routine
{
public:
    class promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    Routine() = default;
    Routine(Routine&& other) noexcept : _frame(std::exchange(other._frame, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept
    {
        std::swap(_frame, other._frame);
        return *this;
    }
    ~Routine()
    {
        if (_frame)
            _frame.destroy();
    }

    // The function that it is a call of, with its class and parameters; empty for none.
    std::string_view Function() const;

    auto operator co_await() &&;

private:
    friend class RoutineRun;
    friend class Routines;
    explicit Routine(Handle frame) : _frame(frame) {}

    Handle _frame;
};

class Routine::promise_type : public PooledFrame
{
public:
    // The function's own name, as "Co_Open", is the routine's.
    Routine get_return_object(std::source_location where = std::source_location::current())
    {
        _function = where.function_name();
        return Routine(Handle::from_promise(*this));
    }
    std::suspend_always initial_suspend() const { return {}; }
    auto final_suspend() noexcept
    {
        struct Final
        {
            bool await_ready() noexcept { return false; }
            std::coroutine_handle<> await_suspend(Handle frame) noexcept { return frame.promise().Leave(); }
            void await_resume() noexcept {}
        };
        return Final{};
    }
    void return_void() const {}
    void unhandled_exception() { _error = std::current_exception(); }

    void SuspendOn(Wait& wait);
    RoutineRun& Run() const { return *_run; }
    const char* Function() const { return _function; }

private:
    friend class Routine;
    friend class RoutineRun;
    friend class Routines;

    // Goes into a routine awaited by this one, and back out of it at its end.
    std::coroutine_handle<> Enter(Handle inner);
    std::coroutine_handle<> Leave() noexcept;

    RoutineRun* _run = nullptr;
    Handle _outer;
    std::exception_ptr _error;
    const char* _function = "";
};

inline std::string_view Routine::Function() const
{
    return _frame ? _frame.promise().Function() : "";
}

inline auto Routine::operator co_await() &&
{
    struct Inner
    {
        Routine routine;
        bool await_ready() const { return !routine._frame; }
        std::coroutine_handle<> await_suspend(Handle outer) { return outer.promise().Enter(routine._frame); }
        void await_resume() const
        {
            if (routine._frame && routine._frame.promise()._error)
                std::rethrow_exception(routine._frame.promise()._error);
        }
    };
    return Inner{std::move(*this)};
}

// Tells whether a started routine still runs, and stops it. Copies mean the same run.
// Awaited, it waits for that run's end; this is how a task awaits a routine:
//   co_await door->StartRoutine(door->Co_Open());
class RoutineHandle
{
public:
    RoutineHandle() = default;

    bool IsRunning() const;
    // The routine never goes on. From inside itself, the running code returns as usual.
    void Stop();

    auto operator co_await() const;

private:
    friend class RoutineRun;
    friend class RunEnd;
    RoutineHandle(RoutineRun* run, uint32_t generation) : _run(run), _generation(generation) {}

    RoutineRun* _run = nullptr;
    uint32_t _generation = 0;
};

class RunEnd final : public Wait
{
public:
    explicit RunEnd(RoutineHandle run) : _run(run) {}
    bool await_ready() const { return !_run.IsRunning(); }
    bool Ready() override;
    using Wait::await_suspend;
    void await_suspend(Routine::Handle waiting); // The waiting routine goes on as soon as the run ends.

private:
    RoutineHandle _run;
};

inline auto RoutineHandle::operator co_await() const
{
    return RunEnd(*this);
}

// Waits until this frame has been drawn.
class EndOfFrame final : public Wait
{
public:
    bool Ready() override { return true; }
    void await_suspend(Routine::Handle waiting);
};
}
