#pragma once

#include "platform/time/Routine.h"

#include <algorithm>
#include <limits>
#include <memory>
#include <optional>
#include <vector>

namespace game
{
// Callbacks, one or several, that a routine waits for. Each may be called at once, or when the routine is
// long gone. A task waits with an Answer.
//
//     AwaitedCallbacks shown;
//     part.PlayAnimator(state, shown.Expect());
//     co_await shown.WaitForGame();
//
// As with an Answer, only two waits have no end, and say so: for the player, and for what the game itself
// brings to an end. All else may keep silent, and asks for a patience.
class AwaitedCallbacks
{
public:
    // Gives one more callback, which may be told whether its errand has succeeded.
    auto Expect()
    {
        _results->emplace_back();
        return [results = _results, place = _results->size() - 1](bool success = true)
        { (*results)[place] = success; };
    }

    // Waits until all have been called, or for so many seconds of the game's running; then HaveCome() tells.
    // Takes no frame when none is missing.
    platform::Routine Wait(double patience) const
    {
        if (!HaveCome())
            co_await platform::Until([this] { return HaveCome(); }, patience, platform::Time::UnscaledNow);
    }

    platform::Routine WaitForPlayer() const { return Wait(std::numeric_limits<double>::infinity()); }
    platform::Routine WaitForGame() const { return Wait(std::numeric_limits<double>::infinity()); }

    bool HaveCome() const { return std::ranges::count(*_results, Result()) == 0; }
    bool HaveSucceeded() const
    {
        return std::ranges::count(*_results, Result(true)) == std::ssize(*_results);
    }

private:
    using Result = std::optional<bool>; // None until it is called.

    std::shared_ptr<std::vector<Result>> _results = std::make_shared<std::vector<Result>>();
};
}
