/*
 * Checks the fading of scroll bars and a controller that scrolls at a fixed speed. Each test
 * builds its parts on one object, lets the world run for a counted number of frames and compares
 * the alpha or the position with what that much time should bring. The bars are judged by the
 * CanvasGroup on the bar's object.
 */
#include "framework/ui/lists/QELScrollBarExtention.h"
#include "framework/ui/lists/QELScrollBarHandler.h"
#include "framework/ui/lists/ScrollController.h"
#include "platform/draw/CanvasGroup.h"
#include "platform/scene/World.h"
#include "platform/ui/ScrollBar.h"
#include "platform/ui/ScrollView.h"

using namespace game;
using namespace platform;

namespace
{
class ScrollHelpersTest : public testing::Test
{
protected:
    // A frame lasts 0.02 seconds unless told otherwise, so 50 of them make a second.
    void Frames(int count, double seconds = 0.02)
    {
        for (int i = 0; i < count; ++i)
            world.Step(seconds);
    }

    World world;
    Object& object = Object::Create("thing");
};

TEST_F(ScrollHelpersTest, TheBarShowsWhileTheContentMoves)
{
    auto& bar = object.Add<QELScrollBarExtention>();
    const auto* group = object.Get<CanvasGroup>();
    for (int i = 0; i < 11; ++i)
    {
        // Show is repeated in each frame, as a moving list would do. After 11/30 of a second the
        // bar is fully visible, it outlasts one frame without a call, and 12 more see it gone.
        bar.Show();
        Frames(1, 1.0 / 30);
    }
    EXPECT_NEAR(group->Alpha(), 1, 1e-5);
    Frames(1, 1.0 / 30);
    EXPECT_NEAR(group->Alpha(), 1, 1e-5);
    Frames(12, 1.0 / 30);
    EXPECT_NEAR(group->Alpha(), 0, 1e-5);
}

TEST_F(ScrollHelpersTest, TheBarsShowWhileTheViewIsTouched)
{
    Object& bar = Object::Create("bar");
    // Kept inactive until the view has its content, bar and handle, so that the handler wakes up
    // with everything in place.
    object.SetActive(false);
    auto& view = object.Add<ScrollView>();
    view.content = &UiRect::On(Object::Create("content", &object));
    view.verticalBar = &bar.Add<ScrollBar>();
    view.verticalBar->handle = &UiRect::On(Object::Create("handle", &bar));
    auto& handler = object.Add<QELScrollBarHandler>();
    object.SetActive(true);
    const auto* group = bar.Get<CanvasGroup>();
    ASSERT_TRUE(group);
    EXPECT_EQ(group->Alpha(), 0);
    handler.OnPointerDown({});
    Frames(5);
    // 5 frames are 0.1 seconds and bring half of the alpha. After 35 frames the bar is gone again
    // although the finger was not lifted, because nothing moves.
    EXPECT_NEAR(group->Alpha(), 0.5f, 0.01f);
    Frames(10);
    EXPECT_EQ(group->Alpha(), 1);
    Frames(20);
    EXPECT_EQ(group->Alpha(), 0);
    handler.OnPointerDown({});
    Frames(12);
    handler.OnPointerUp({});
    Frames(5);
    EXPECT_NEAR(group->Alpha(), 0.5f, 0.01f);
}

TEST_F(ScrollHelpersTest, MovesAtItsSpeed)
{
    auto& controller = object.Add<ScrollController>();
    controller.scrollSpeed = 200;
    object.SetPosition({7, 100, 3});
    int calls = 0;
    const auto note = [&calls] { ++calls; };

    controller.PlayScroll(500, true, false, note);
    Frames(50);
    // One second at a speed of 200 leads from 100 to 300, with 200 still to go. StopScroll doesn't
    // halt there: it jumps to the goal and makes the call.
    EXPECT_NEAR(controller.currentPosY(), 300, 5);
    EXPECT_FALSE(controller.isScrollStable());
    controller.StopScroll();
    EXPECT_EQ(controller.currentPosY(), 500);
    EXPECT_EQ(calls, 1);

    controller.PlayScroll(100, false, false, note);
    // Without the movement the place is taken at once and the call is made before PlayScroll
    // returns. x and z keep their values.
    EXPECT_EQ(object.Position(), (Vec3{7, 100, 3}));
    EXPECT_EQ(calls, 2);
    Frames(1);
    EXPECT_TRUE(controller.isScrollStable());
}
}
