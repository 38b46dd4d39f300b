/*
 * Answers questions about the fingers and the mouse of the moment. It keeps no state: each call
 * asks Input anew, so answers hold only as long as that list does.
 */
#include "framework/ui/controls/TouchUtil.h"

#include "platform/input/Input.h"

namespace game
{
using platform::Finger;
using platform::Input;

WrappedTouch WrappedTouch::FromTouch(const Finger& touch)
{
    const Type type = touch.id == Finger::MOUSE ? Type::Mouse : Type::Touch;
    return {type, touch, touch.phase, {touch.position.x, touch.position.y, 0}};
}

int TouchUtil::TouchCount()
{
    return static_cast<int>(Input::FingersAndMouse().size());
}

bool TouchUtil::IsTouching()
{
    return TouchCount() > 0;
}

bool TouchUtil::WasPressed()
{
    // Looks at all fingers, not just the first, so a second finger landing beside a held one
    // counts too.
    return std::ranges::count(Input::FingersAndMouse(), platform::FingerPhase::BEGAN, &Finger::phase) > 0;
}

std::optional<WrappedTouch> TouchUtil::GetTouch0()
{
    if (!IsTouching())
        return std::nullopt;
    return WrappedTouch::FromTouch(Input::FingersAndMouse().front());
}

platform::Vec2 TouchUtil::AverageTouchPos()
{
    platform::Vec2 sum;
    for (const Finger& touch : Input::FingersAndMouse())
        sum = sum + touch.position;
    // Without touches the sum goes back undivided, which avoids a division by zero. Touches at (0,
    // 0) and (10, 20) give (5, 10).
    return IsTouching() ? sum * (1.f / static_cast<float>(TouchCount())) : sum;
}
}
