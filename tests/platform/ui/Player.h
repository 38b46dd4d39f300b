#pragma once

#include "platform/draw/Canvas.h"
#include "platform/input/Input.h"
#include "platform/scene/World.h"
#include "platform/ui/UiRect.h"

#include <gtest/gtest.h>

// A world without a window, whose screen shows one unit as one pixel, and somebody who plays in it.
class Player : public testing::Test
{
protected:
    static platform::Vec2 MiddleOf(const platform::Object& object)
    {
        return platform::UiRect::Of(object)->WorldArea().Center();
    }

    void Frames(int count)
    {
        for (int i = 0; i < count; ++i)
            world.Step();
    }
    void Press(platform::Vec2 place)
    {
        platform::Input::Current().Touch(1, place);
        Frames(1);
    }
    void MoveTo(platform::Vec2 place) { Press(place); }
    void Release()
    {
        platform::Input::Current().Release(1);
        Frames(1);
    }
    void Tap(platform::Vec2 place)
    {
        Press(place);
        Release();
    }
    void Tap(const platform::Object& object) { Tap(MiddleOf(object)); }
    // Slowly enough that nothing flies on afterwards.
    void Drag(platform::Vec2 from, platform::Vec2 way)
    {
        Press(from);
        for (int step = 1; step <= 10; ++step)
            MoveTo(from + way * (0.1f * static_cast<float>(step)));
        Frames(60);
        Release();
        Frames(60); // Then what is beyond an end has sprung back.
    }
    void Type(std::string text)
    {
        platform::Input::Current().Type(std::move(text));
        Frames(1);
    }
    void Compose(std::string text)
    {
        platform::Input::Current().Compose(std::move(text), 0);
        Frames(1);
    }
    void PressKey(platform::Key key)
    {
        platform::Input::Current().PressKey(key, true);
        platform::Input::Current().PressKey(key, false);
        Frames(1);
    }

    platform::World world;
};
