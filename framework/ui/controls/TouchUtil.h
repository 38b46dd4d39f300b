#pragma once

#include "platform/data/NamedEnum.h"
#include "platform/input/Finger.h"

#include <optional>

namespace game
{
// One touch, or the pressed mouse in its place.
struct WrappedTouch
{
    NAMED_MEMBER_ENUM(Type, int, Mouse, Touch);

    Type type = Type::Mouse;
    platform::Finger RawTouch;
    platform::FingerPhase Phase{};
    platform::Vec3 Position; // In pixels of the screen.

    static WrappedTouch FromTouch(const platform::Finger& touch);
};

// What touches the screen in this frame.
namespace TouchUtil
{
int TouchCount();
bool IsTouching();
bool WasPressed(); // True if a touch has come down in this frame.
std::optional<WrappedTouch> GetTouch0();

// ---- Given by the interface, not used by the game
platform::Vec2 AverageTouchPos(); // 0, 0 without any touch
}
}
