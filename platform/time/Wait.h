#pragma once

#include "platform/scene/Ref.h"
#include "platform/time/Time.h"

#include <coroutine>
#include <exception>
#include <limits>
#include <utility>

namespace platform
{
// Something that a routine or a task awaits. It is asked once a frame, from the frame's next
// round of routines or tasks on, and lives in the waiting coroutine.
class Wait
{
public:
    virtual bool Ready() = 0;
    // Asks Ready. What it throws ends the wait and is thrown again where it was awaited.
    bool IsOver() noexcept;

    bool await_ready() const { return false; }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> waiting)
    {
        waiting.promise().SuspendOn(*this);
    }
    void await_resume() const
    {
        if (_error)
            std::rethrow_exception(_error);
    }

protected:
    ~Wait() = default;

private:
    std::exception_ptr _error;
};

class NextFrame final : public Wait
{
public:
    bool Ready() override { return Time::Frame() > _asked; }

private:
    int32_t _asked = Time::Frame();
};

// Scaled game time: over in the first frame at or past it, at the earliest the next one.
class Seconds final : public Wait
{
public:
    explicit Seconds(float seconds) : _due(Time::Now() + seconds) {}
    bool Ready() override { return Time::Frame() > _asked && Time::Now() >= _due - ROUNDING; }

private:
    static constexpr double ROUNDING = 1e-6;

    double _due;
    int32_t _asked = Time::Frame();
};

// Real time, also while the game's own stands still.
class Delay final : public Wait
{
public:
    explicit Delay(int milliseconds);
    bool Ready() override;

private:
    double _due;
};

// Waits until the condition holds, or for so many seconds at most: of scaled game time, if it isn't told of
// another clock.
//
//     co_await Until(isStarted, 3);
//     co_await Until(isStarted, 3, Time::UnscaledNow);
template <class Condition>
class Until final : public Wait
{
public:
    using Now = double (*)();

    explicit Until(Condition condition) : Until(std::move(condition), std::numeric_limits<double>::infinity())
    {
    }
    Until(Condition condition, double seconds, Now now = Time::Now)
        : _condition(std::move(condition)), _now(now), _end(now() + seconds)
    {
    }
    bool Ready() override { return _condition() || _now() >= _end; }

private:
    Condition _condition;
    Now _now;
    double _end;
};

// Raised once, taken by one wait; raised early, it is kept.
class Signal : public Mortal
{
public:
    void Raise() { _raised = true; }
    void Clear() { _raised = false; }
    bool Take() { return std::exchange(_raised, false); }

    // Gives up after so many seconds of game time; 0 waits for as long as the signal exists.
    // Answers whether it was raised.
    auto Wait(float timeout = 0);

private:
    bool _raised = false;
};

class SignalWait final : public Wait
{
public:
    SignalWait(Signal& signal, float timeout)
        : _signal(&signal), _timeout(timeout), _end(Time::Now() + timeout)
    {
    }
    bool Ready() override
    {
        _taken = _signal && _signal->Take();
        return _taken || !_signal || (_timeout > 0 && Time::Now() >= _end);
    }
    bool await_resume() const { return _taken; }

private:
    Ref<Signal> _signal;
    float _timeout;
    double _end;
    bool _taken = false;
};

inline auto Signal::Wait(float timeout)
{
    return SignalWait(*this, timeout);
}
}
