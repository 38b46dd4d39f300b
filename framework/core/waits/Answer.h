#pragma once

#include "framework/core/waits/AsyncWaiter.h"

#include <memory>
#include <variant>

namespace game
{
// A callback for which a task can wait:
//
//     const Answer<bool> opened;
//     phone.Open(opened);
//     if (!co_await opened.Wait(PATIENCE, false))
//
// Answer<> takes whatever it is called with. Copies share the answer, so a late one does no harm.
//
// The phone, the host, the store, ads and files may keep silent. Whoever waits for them says for how many
// seconds of the game's running, and what stands for their answer then. Two waits have no end, and go by
// names of their own: for the player, who answers when he likes, and for the game, which brings its popups,
// its clips and its server's calls to an end by itself.
template <class T = std::monostate>
class Answer
{
public:
    template <class... Arguments>
    void operator()(Arguments&&... arguments) const
    {
        if constexpr (!IS_PLAIN)
            _state->value = T{std::forward<Arguments>(arguments)...};
        _state->waiter.Signal();
    }

    platform::Task<T> Wait(double patience, T otherwise) const
    {
        return Take(_state, patience, std::move(otherwise));
    }
    platform::Task<T> Wait(double patience) const
        requires std::is_same_v<T, std::monostate>
    {
        return Take(_state, patience, {});
    }
    platform::Task<T> WaitForPlayer() const { return Take(_state, AsyncWaiter::ENDLESS, {}); }
    platform::Task<T> WaitForGame() const { return Take(_state, AsyncWaiter::ENDLESS, {}); }

private:
    static constexpr bool IS_PLAIN = std::is_same_v<T, std::monostate>;

    struct State
    {
        AsyncWaiter waiter;
        T value{};
    };

    static platform::Task<T> Take(std::shared_ptr<State> state, double patience, T otherwise)
    {
        const bool hasCome = co_await state->waiter.Wait(patience);
        co_return hasCome ? state->value : std::move(otherwise);
    }

    std::shared_ptr<State> _state = std::make_shared<State>();
};

// The same in one expression: hands `ask` the callback, and waits for it.
//
//     if (!co_await AwaitAnswer<bool>(PATIENCE, false, [&](const auto& done) { phone.Open(done); }))
template <class T, class Ask>
platform::Task<T> AwaitAnswer(double patience, T otherwise, const Ask& ask)
{
    const Answer<T> answer;
    ask(answer);
    return answer.Wait(patience, std::move(otherwise));
}

template <class T, class Ask>
platform::Task<T> AwaitPlayer(const Ask& ask)
{
    const Answer<T> answer;
    ask(answer);
    return answer.WaitForPlayer();
}

template <class T, class Ask>
platform::Task<T> AwaitGame(const Ask& ask)
{
    const Answer<T> answer;
    ask(answer);
    return answer.WaitForGame();
}
}
