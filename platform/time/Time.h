#pragma once

#include <cstdint>

namespace platform
{
// The game's own time, the same for the whole of one frame.
class Time
{
public:
    static float Delta();         // scaled length of this frame in seconds, at most a third
    static float SmoothDelta();   // Delta without its jumps
    static float UnscaledDelta(); // Delta at scale 1
    static double Now();          // scaled seconds of all frames so far
    static double UnscaledNow();
    static int32_t Frame(); // number of this frame; the first is 1, 0 is before any

    static float Scale();
    static void SetScale(float scale); // not below 0; counts from the next frame on

private:
    friend class World;
    static void Reset();
    static void BeginFrame(double seconds);
};
}
