#pragma once

#include "framework/core/behaviours/AsyncWaiter.h"

namespace game::QelAccount
{
// Hands `ask` a callback, and waits without end for what that is called with.
//
//     const bool success = co_await AwaitAnswer<bool>([&](auto done) { server.todo(done); });
template <class Answer, class Ask>
platform::Task<Answer> AwaitAnswer(Ask ask)
{
    AsyncWaiter waiter;
    const auto answer = std::make_shared<Answer>();
    ask(
        [waiter, answer](const Answer& given)
        {
            *answer = given;
            AsyncWaiter(waiter).Signal();
        });
    co_await waiter.Wait();
    co_return *answer;
}
}
