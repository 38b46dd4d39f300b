#pragma once

#include <future>

// Given by the interface, not used by the game.
namespace game::QelAsyncUtil
{
// Starts the function on a thread of its own and blocks until the future that it gives is done.
// Never for work that needs the calling thread: that would wait for ever.
template <class Function>
auto RunSync(Function function)
{
    return std::async(std::launch::async, [&] { return function().get(); }).get();
}
}
