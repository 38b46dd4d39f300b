#pragma once

#include "platform/scene/Ref.h"

#include <concepts>
#include <functional>
#include <typeinfo>

namespace game::request
{
// What it means to the player when a call fails.
enum class Failure
{
    STOPS_GAME, // The game can't go on. He tries again until it succeeds.
    LEAVABLE,   // He may try again or leave it.
    UNSEEN,     // Nobody sees it.
    ASKED_AGAIN // Nobody sees it, and what it asks for is asked for again by itself.
};

// Who hears whether a call has succeeded, and what its failure means. Any function that takes a bool becomes
// one whose failure stops the game; Leavable and Unseen make it another kind. Whatever is wrapped around a
// callback keeps its kind, so they may stand in any order:
//
//     Server::Instance().userflag(request::Unseen(CoverCall(*this, refreshed)));
//
// It never hears of its call before the builder has returned. It hears nothing where the error handling ends
// the flow with an alert, unless it is made with Surely.
class Callback
{
public:
    Callback() = default; // Nobody hears.
    template <class Hears>
        requires(!std::same_as<Hears, Callback> && std::invocable<Hears&, bool>)
    Callback(Hears hears) : _hears(std::move(hears))
    {
    }

    // One of the same kind that another hears, who mostly tells this one.
    Callback HeardBy(std::function<void(bool success)> other) const
    {
        Callback callback = *this;
        callback._hears = std::move(other);
        return callback;
    }
    // One for whose answer he waits only as long as that is true. Later nobody sees it fail.
    Callback AwaitedWhile(std::function<bool()> isAwaited) const
    {
        Callback callback = *this;
        callback._isAwaited = std::move(isAwaited);
        return callback;
    }

    explicit operator bool() const { return _hears != nullptr; }
    void operator()(bool success) const
    {
        if (_hears)
            _hears(success);
    }
    const std::type_info& target_type() const { return _hears.target_type(); } // For the log.

    bool IsAwaited() const { return !_isAwaited || _isAwaited(); }
    // What a failure means now.
    Failure OnFailure() const { return IsAwaited() ? failure : std::max(failure, Failure::UNSEEN); }

    Failure failure = Failure::STOPS_GAME; // As long as he waits.

private:
    std::function<void(bool success)> _hears;
    std::function<bool()> _isAwaited;
};
}

namespace platform
{
// Keeps its kind, as all that is wrapped around a callback does.
template <class Owner>
game::request::Callback WhileAlive(Owner* owner, const game::request::Callback& callback)
{
    return callback.HeardBy(WhileAlive(owner, [callback](bool success) { callback(success); }));
}
}
