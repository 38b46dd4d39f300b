#pragma once

#include "platform/scene/Vec.h"

namespace platform
{
enum class FingerPhase
{
    BEGAN,
    MOVED,
    STATIONARY,
    ENDED,
    CANCELED, // The system took it away, as when the window loses the focus.
};

// One finger on the screen in one frame. Places are pixels of the screen, y up from the lower
// left corner.
struct Finger
{
    static constexpr int MOUSE = -1; // The id of the mouse where it is asked for as a finger.

    int id = 0;
    Vec2 position;
    Vec2 delta;    // The way since the last frame.
    Vec2 velocity; // In pixels a second, by the hand's own time: the same at any length of the frames.
    FingerPhase phase = FingerPhase::BEGAN;

    bool IsOver() const { return phase == FingerPhase::ENDED || phase == FingerPhase::CANCELED; }
};
}
