#pragma once

#include <cstdint>

namespace platform
{
// The game's own time, the same for the whole of one frame.
class Time
{
public:
    static float Delta();         // The scaled length of this frame in seconds, at most a third.
    static float SmoothDelta();   // The same without its jumps.
    static float UnscaledDelta(); // The same at scale 1.
    static double Now();          // The scaled seconds of all frames so far.
    static double UnscaledNow();
    static int32_t Frame(); // The number of this frame. The first is 1; before it, it is 0.

    static float Scale();
    static void SetScale(float scale); // Not below 0. Counts from the next frame on.

private:
    friend class World;
    static void Reset();
    static void BeginFrame(double seconds);
};
}
