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

    // The frames that a world runs from one picture to the next: one, or as many as it takes for none to be
    // longer than a thirtieth of a second. Much happens from frame to frame, so a slow device would play
    // another game else. What a picture takes beyond a third of a second is left out.
    struct Frames
    {
        int count;
        double seconds; // Each of them.
    };
    static Frames FramesOf(double seconds);

private:
    friend class World;
    static void Reset();
    static void BeginFrame(double seconds);
};
}
