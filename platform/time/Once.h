#pragma once

#include <memory>
#include <optional>
#include <utility>

namespace platform
{
// A callback for which several may call, and only the first does. All copies count as one, and what it has
// captured goes with that call:
//
//     const auto answered = Once([this](bool success) { ShowResult(success); });
//     Timers::After(PATIENCE, *this, [answered] { answered(false); });
//     phone.Ask(answered);
template <class Call>
auto Once(Call call)
{
    return [awaited = std::make_shared<std::optional<Call>>(std::move(call))]<class... Args>(Args&&... args)
    {
        if (std::optional<Call> first = std::exchange(*awaited, std::nullopt))
            (*first)(std::forward<Args>(args)...);
    };
}
}
