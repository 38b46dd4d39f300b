/*
 * Checks how touches, keys and text that arrive between frames become what a single frame sees.
 * The tests tell the current Input what happened, step the world, and read the static lists and
 * questions of Input afterwards. Several things may happen to one finger between two steps; they
 * are then spread over the following frames, so that no phase is skipped. Follow collects these
 * phases by stepping until the finger is gone.
 */
#include "platform/input/Input.h"
#include "platform/scene/World.h"

#include <gtest/gtest.h>

using namespace platform;

namespace
{
using enum FingerPhase;

class InputTest : public testing::Test
{
protected:
    // The phases of a finger in the next frames, until it is listed no more.
    std::vector<FingerPhase> Follow(int id)
    {
        std::vector<FingerPhase> phases;
        // The bound ends the loop for a finger that is never released, which then yields ten
        // phases.
        for (int frame = 0; frame < 10; ++frame)
        {
            world.Step();
            // Looked up by id in each frame, as its place in the list changes when an earlier
            // finger leaves.
            const auto finger = std::ranges::find(Input::Fingers(), id, &Finger::id);
            // A finger that was not felt is missing from the first frame on, and the result is
            // empty.
            if (finger == Input::Fingers().end())
                break;
            phases.push_back(finger->phase);
        }
        return phases;
    }

    World world;
    Input& input = Input::Current();
};

TEST_F(InputTest, AStillFingerStaysListedAndEndsOnce)
{
    input.Touch(0, {100, 200});
    input.Touch(1, {5, 5});
    world.Step();
    ASSERT_EQ(Input::Fingers().size(), 2u);
    EXPECT_EQ(Input::Fingers()[0].phase, BEGAN);
    world.Step();
    EXPECT_EQ(Input::Fingers()[0].phase, STATIONARY);

    // Touching with a finger that is already down moves it. Both moves fall into one frame and
    // count as one: from (100, 200) to (110, 190) is a delta of (10, -10), and (103, 200) is never
    // seen.
    input.Touch(0, {103, 200});
    input.Touch(0, {110, 190});
    world.Step();
    EXPECT_EQ(Input::Fingers()[0].phase, MOVED);
    EXPECT_EQ(Input::Fingers()[0].delta, (Vec2{10, -10}));
    EXPECT_EQ(Input::Fingers()[1].phase, STATIONARY);

    input.Release(0);
    // ENDED is listed for one frame, and in the next one the finger is gone while the other stays.
    EXPECT_EQ(Follow(0), std::vector{ENDED});
    EXPECT_EQ(Input::Fingers().size(), 1u);
}

// However quick the taps, each is seen from its beginning to its end.
TEST_F(InputTest, QuickTapsAreNotLost)
{
    for (int tap = 0; tap < 2; ++tap)
    {
        input.Touch(0, {100, 200});
        input.Release(0);
    }
    // Four phases take four frames, although both taps were over before the first of them.
    EXPECT_EQ(Follow(0), (std::vector{BEGAN, ENDED, BEGAN, ENDED}));
}

// What the hand did decides, wherever the frames fall.
TEST_F(InputTest, ASwipeIsSeenToMoveBeforeItEnds)
{
    input.Touch(0, {100, 200});
    input.Move(0, {130, 200});
    input.Release(0);
    EXPECT_EQ(Follow(0), (std::vector{BEGAN, MOVED, ENDED}));

    input.Touch(0, {100, 200});
    // This step takes BEGAN, so Follow sees only what comes after it.
    world.Step();
    input.Move(0, {130, 200});
    input.Release(0);
    EXPECT_EQ(Follow(0), (std::vector{MOVED, ENDED}));
}

TEST_F(InputTest, ATremblingTapDoesNotTakeLonger)
{
    input.Touch(0, {100, 200});
    // About 4.5 pixels from where it began, which is too little for a MOVED frame of its own; the
    // 30 pixels of the swipe above are enough.
    input.Move(0, {104, 198});
    input.Release(0);
    EXPECT_EQ(Follow(0), (std::vector{BEGAN, ENDED}));
}

TEST_F(InputTest, WithoutMultiTouchASecondFingerIsNotFelt)
{
    Input::SetMultiTouch(false);
    input.Touch(0, {10, 10});
    input.Touch(1, {50, 50});
    EXPECT_TRUE(Follow(1).empty());

    // The first finger leaves and the next one comes before the same step, and that is already
    // enough to let it in.
    input.Release(0);
    input.Touch(2, {50, 50});
    EXPECT_FALSE(Follow(2).empty()) << "the first one has left";
}

// Such as the thumb of the hand that holds the phone.
TEST_F(InputTest, WithoutMultiTouchAFingerThatRestsMakesRoomForAnother)
{
    Input::SetMultiTouch(false);
    input.Touch(0, {10, 10});
    for (int frame = 0; frame < 90; ++frame)
    {
        // Goes back and forth between 10 and 11: trembling by one pixel still counts as resting.
        input.Touch(0, {10 + static_cast<float>(frame % 2), 10});
        world.Step();
    }
    input.Touch(1, {50, 50});
    // Pressed and released before one step, yet BEGAN is seen in the frame that cancels the
    // resting finger, and ENDED in the one after.
    input.Release(1);
    world.Step();
    ASSERT_EQ(Input::Fingers().size(), 2u);
    EXPECT_EQ(Input::Fingers()[0].phase, CANCELED);
    EXPECT_EQ(Input::Fingers()[1].phase, BEGAN);
    EXPECT_EQ(Follow(1), std::vector{ENDED});
}

TEST_F(InputTest, TheMouseIsAFingerOnlyWhereAskedFor)
{
    input.MoveMouse({50, 60});
    world.Step();
    EXPECT_TRUE(Input::FingersAndMouse().empty()) << "not pressed";
    input.PressMouse(true);
    world.Step();
    // The pressed mouse is left out of Fingers, so code that asks for real touches does not meet
    // it.
    EXPECT_TRUE(Input::Fingers().empty());
    ASSERT_EQ(Input::FingersAndMouse().size(), 1u);
    EXPECT_EQ(Input::FingersAndMouse()[0].id, Finger::MOUSE);
    EXPECT_EQ(Input::FingersAndMouse()[0].position, (Vec2{50, 60}));
}

TEST_F(InputTest, KeysArePressedForOneFrame)
{
    input.PressKey(Key::BACK, true);
    input.PressKey(Key::BACK, false);
    world.Step();
    EXPECT_TRUE(Input::WasPressed(Key::BACK)) << "however short";
    // Whether a key is held follows its last state, while WasPressed remembers the press that came
    // before the release.
    EXPECT_FALSE(Input::IsHeld(Key::BACK));
    world.Step();
    EXPECT_FALSE(Input::WasPressed(Key::BACK));
}

TEST_F(InputTest, AHeldKeyRepeatsForTextFields)
{
    Input::StartText();
    input.PressKey(Key::LEFT, true);
    world.Step();
    // A second press without a release is how a repeating key arrives. It is no new press, but a
    // text field gets it as typed.
    input.PressKey(Key::LEFT, true);
    world.Step();
    EXPECT_FALSE(Input::WasPressed(Key::LEFT));
    ASSERT_EQ(Input::Typed().size(), 1u);
    EXPECT_EQ(Input::Typed()[0].key, Key::LEFT);
}

TEST_F(InputTest, TextComesOnlyToATextField)
{
    // Typed while no text field listens: it is dropped at once and does not turn up after
    // StartText.
    input.Type("lost");
    world.Step();
    EXPECT_TRUE(Input::Typed().empty());

    Input::StartText();
    input.Compose("하", 1);
    input.Compose("한", 1);
    input.Type("한");
    world.Step();
    // Two stages of the composition and then the finished text, in the order in which they came.
    ASSERT_EQ(Input::Typed().size(), 3u);
    EXPECT_TRUE(Input::Typed()[1].isComposition);
    EXPECT_EQ(Input::Typed()[2].text, "한");
    world.Step();
    EXPECT_TRUE(Input::Typed().empty());
    Input::StopText();
}

class FocusWatch : public Behaviour
{
public:
    void OnFocus(bool gained) override { news.push_back(gained); }
    std::vector<bool> news;
};

TEST_F(InputTest, WithoutTheFocusNothingIsTouchedOrHeld)
{
    FocusWatch& watch = Object::Create("watch").Add<FocusWatch>();
    input.Touch(0, {1, 1});
    input.PressKey(Key::SHIFT, true);
    world.Step();
    // Neither the finger nor the key is released by the test; losing the focus alone cancels the
    // one and lets go of the other.
    input.SetFocus(false);
    EXPECT_EQ(Follow(0), std::vector{CANCELED});
    EXPECT_FALSE(Input::IsHeld(Key::SHIFT));
    input.SetFocus(true);
    world.Step();
    // The loss was told during the first step of Follow and the return in the step after it, once
    // each.
    EXPECT_EQ(watch.news, (std::vector{false, true}));
}
}
