#pragma once

#include "platform/time/Routine.h"
#include "server/api/calls/Surely.h"

#include <memory>

namespace game
{
// Lets a routine wait for the server, but not for ever.
//
//     Answers answers;
//     Server::Instance().aprofile(answers.Expect());
//     co_await answers.Wait();
class Answers
{
public:
    // It may be called when nobody waits any more.
    request::Callback Expect()
    {
        ++*_missing;
        return request::Surely([missing = _missing](bool) { --*missing; });
    }

    // Until each callback has been called or dropped.
    platform::Routine Wait() const
    {
        constexpr double PATIENCE = 10; // seconds
        const double end = platform::Time::UnscaledNow() + PATIENCE;
        while (*_missing > 0 && platform::Time::UnscaledNow() < end)
            co_await platform::NextFrame();
    }

private:
    std::shared_ptr<int> _missing = std::make_shared<int>(0);
};
}
