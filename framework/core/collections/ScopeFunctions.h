/*
 * Passes a value through a callable and gives back the callable's result, the value itself, or the
 * value only if a test holds.
 */
#pragma once

#include <functional>
#include <optional>
#include <utility>

// Given by the interface, not used by the game.
namespace game::ScopeFunctions
{
template <class T, class Function>
auto Let(T&& value, Function&& function)
{
    return std::invoke(std::forward<Function>(function), std::forward<T>(value));
}

template <class T, class Action>
T Also(T value, Action&& action)
{
    // The action gets the local value itself, so changes it makes by reference are in what is
    // returned.
    std::invoke(std::forward<Action>(action), value);
    return value;
}

template <class T, class Predicate>
std::optional<T> TakeIf(T value, Predicate&& holds)
{
    // The test runs before the value is moved out, so it sees it intact.
    return std::invoke(std::forward<Predicate>(holds), value) ? std::optional<T>(std::move(value))
                                                              : std::nullopt;
}

template <class T, class Predicate>
std::optional<T> TakeUnless(T value, Predicate&& holds)
{
    return TakeIf(std::move(value), std::not_fn(std::forward<Predicate>(holds)));
}
}
