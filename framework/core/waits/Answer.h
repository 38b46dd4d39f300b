#pragma once

#include "framework/core/waits/AsyncWaiter.h"

#include <memory>
#include <variant>

namespace game
{
// A callback for which a task can wait:
//
//     Answer<bool> succeeded;
//     server.InitRe(succeeded);
//     if (!co_await succeeded.Wait())
//
// Answer<> takes whatever it is called with. Copies share the answer, so a late one does no harm.
template <class T = std::monostate>
class Answer
{
public:
    template <class... Arguments>
    void operator()(Arguments&&... arguments) const
    {
        if constexpr (!std::is_same_v<T, std::monostate>)
            _state->value = T{std::forward<Arguments>(arguments)...};
        _state->waiter.Signal();
    }

    platform::Task<T> Wait() const { return Take(_state); }

private:
    struct State
    {
        AsyncWaiter waiter;
        T value{};
    };

    static platform::Task<T> Take(std::shared_ptr<State> state)
    {
        co_await state->waiter.Wait();
        co_return state->value;
    }

    std::shared_ptr<State> _state = std::make_shared<State>();
};

// Does the same in one expression: hands `ask` the callback, and waits for it.
//
//     if (IsOffline() || !co_await AwaitAnswer<bool>([&](const auto& done) { server.InitRe(done); }))
template <class T, class Ask>
platform::Task<T> AwaitAnswer(const Ask& ask)
{
    const Answer<T> answer;
    ask(answer);
    return answer.Wait();
}
}
