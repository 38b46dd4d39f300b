/*
 * Turns gestures into raw touches: a press or release sets one finger in the platform's input and
 * then runs the frame callback, so the game sees that step before the next one comes. Taps and
 * drags are built from these two.
 */
#pragma once

#include "platform/input/Input.h"
#include "platform/scene/Object.h"
#include "platform/ui/Label.h"
#include "platform/ui/UiRect.h"
#include "puzzle/effects/IGBaseEffect.h"

#include <functional>

namespace game
{
// A player's fingers on a screen that shows one unit as one pixel. Each call takes its frames.
class Hand
{
public:
    using Vec2 = platform::Vec2;

    explicit Hand(std::function<void()> frame) : _frame(std::move(frame)) {}

    static Vec2 Over(int cell) { return IGBaseEffect::CellPosition(cell); }

    void Press(Vec2 place, int finger = 1) const
    {
        platform::Input::Current().Touch(finger, place);
        _frame();
    }
    void Release(int finger = 1) const
    {
        platform::Input::Current().Release(finger);
        _frame();
    }

    void Tap(Vec2 place) const
    {
        Press(place);
        Release();
    }
    void Tap(int cell) const { Tap(Over(cell)); }
    void Tap(const platform::Object& widget) const
    {
        Tap(platform::UiRect::Of(widget)->WorldArea().Center());
    }

    void Drag(int from, int to) const
    {
        // Without a release in between, the second press moves the same finger, so the frames see
        // it first on one cell, then on the other.
        Press(Over(from));
        Press(Over(to));
        Release();
    }

private:
    std::function<void()> _frame;
};
}
