#pragma once

#include <memory>
#include <utility>

namespace platform
{
// A callback for which several may call, and only the first does. Copies count as one:
//
//     const auto answered = Once([this](bool success) { ShowResult(success); });
//     Timers::After(PATIENCE, *this, [answered] { answered(false); });
//     phone.Ask(answered);
template <class Call>
auto Once(Call call)
{
    return [isAwaited = std::make_shared<bool>(true), call = std::move(call)]<class... Args>(Args&&... args)
    {
        if (std::exchange(*isAwaited, false))
            call(std::forward<Args>(args)...);
    };
}
}
