#pragma once

#include "framework/core/behaviours/Answer.h"

namespace game::QelAccount
{
// Hands `ask` a callback, and waits without end for what that is called with.
//
//     const bool success = co_await AwaitAnswer<bool>([&](auto done) { server.todo(done); });
template <class T, class Ask>
platform::Task<T> AwaitAnswer(const Ask& ask)
{
    const Answer<T> answer;
    ask(answer);
    return answer.Wait();
}
}
