#pragma once

#include <functional>

namespace platform
{
// The one door by which other threads reach the game.
class MainThread
{
public:
    // Runs the call early in the next frame, in the order of posting. From any thread.
    static void Post(std::function<void()> call);
    static bool IsCurrent();

private:
    friend class World;
    static void Claim(); // Makes the calling thread the main thread, with nothing to do.
    static void DropPosted();
    static void RunPosted();
};
}
