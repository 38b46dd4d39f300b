/*
 * Drives buttons, gauges, touches and colliding bodies through a simulated player, with time
 * passing in counted frames, 60 to a second. Sounds and callbacks are noted in lists and counters,
 * which the tests compare. The base fixture gives the screen with its Canvas; two others put a
 * button or a gauge on it.
 */
#include "framework/ui/controls/ButtonEventPlayer.h"
#include "framework/ui/controls/CollisionChecker.h"
#include "framework/ui/controls/CommonButton.h"
#include "framework/ui/controls/Gauge.h"
#include "framework/ui/controls/TouchUtil.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "tests/framework/FloorsAbove.h"
#include "tests/platform/ui/Player.h"

#include <gmock/gmock.h>

using namespace game;
using namespace platform;
using testing::ElementsAre;

namespace
{
class WidgetsTest : public Player
{
protected:
    WidgetsTest()
    {
        above.playSound = [this](std::string_view clip, std::string_view) { sounds.emplace_back(clip); };
        screen.Add<Canvas>();
    }

    Object& screen = Object::Create("Screen");
    FloorsAbove above;
    std::vector<std::string> sounds;
};

class CommonButtonTest : public WidgetsTest
{
protected:
    CommonButtonTest()
    {
        button.OnButtonClickEvent.Subscribe([this](CommonButton*) { ++clicks; });
        Frames(2);
    }

    bool TakesInput() const { return button.Get<Button>()->takesInput; }
    // lround keeps a product that falls just short of a whole number from losing a frame: 0.7 s is
    // 42 frames.
    void Wait(float seconds) { Frames(static_cast<int>(std::lround(seconds * 60))); }

    // Made after the base class is complete, so the screen already has its Canvas, and before the
    // constructor above subscribes to it.
    CommonButton& button = Instantiate<CommonButton>("Prefab/Common/ButtonMiddle", &screen);
    int clicks = 0;
};

TEST_F(CommonButtonTest, IsDeafForASecondAfterAClick)
{
    Tap(button.GetObject());
    Wait(0.5f);
    Tap(button.GetObject());
    EXPECT_EQ(clicks, 1);
    // The refused tap doesn't start the second anew: about 1.2 s after the first click, but just
    // 0.7 after the refused one, the button hears again.
    Wait(0.7f);
    Tap(button.GetObject());
    EXPECT_EQ(clicks, 2);
}

TEST_F(CommonButtonTest, ComesBackOnlyWhileItIsEnabled)
{
    Tap(button.GetObject());
    button.IsButtonEnable = false;
    // Outlasts the second of deafness, whose end must not switch on a button that was disabled
    // meanwhile.
    Wait(1.5f);
    EXPECT_FALSE(TakesInput());
    button.IsButtonEnable = true;
    EXPECT_TRUE(TakesInput());
}

TEST_F(CommonButtonTest, TakesSoManyClicks)
{
    button.AcceptableClickCount = 1;
    for (int i = 0; i < 2; ++i)
    {
        Tap(button.GetObject());
        Wait(1.1f);
    }
    EXPECT_EQ(clicks, 1);
    // Waits of 1.1 s rule out the deaf second as the reason for the single click; this count
    // includes the refused one.
    EXPECT_EQ(button.CurrentClickCount, 2);
}

TEST_F(CommonButtonTest, MayBeDestroyedByItsClick)
{
    button.OnButtonClickEvent.Subscribe([](CommonButton* self) { self->GetObject().Destroy(); });
    Tap(button.GetObject());
    // Runs past the deaf second, at whose end the button is already gone. The fixture's reference
    // to it must not be used after the tap.
    Wait(1.5f);
    EXPECT_EQ(clicks, 1);
}

TEST_F(CommonButtonTest, ShowsWhatIsSet)
{
    const Label& label = *button.GetObject().GetInChildren<Label>();
    const Picture& picture = *button.Get<Picture>();
    button.TextButton = "Buy";
    button.ColorButton = CommonButton::EColor::Red;
    EXPECT_EQ(label.text, "Buy");
    EXPECT_EQ(picture.sprite->Name(), "button_middle_red");
    EXPECT_EQ(label.style->outline, button.GetShadowColor(CommonButton::EColor::Red));

    button.TextButtonDisabled = "Sold";
    button.IsButtonEnable = false;
    EXPECT_EQ(label.text, "Sold");
    EXPECT_EQ(picture.sprite->Name(), "button_middle_disabled");
    EXPECT_EQ(label.style->color.a, 0.8f);
}

TEST_F(CommonButtonTest, SinksInWithASoundAndSpringsBack)
{
    Press(MiddleOf(button.GetObject()));
    Frames(10);
    EXPECT_LT(button.GetObject().Scale().x, 0.95f);
    EXPECT_THAT(sounds, ElementsAre("sfx_button"));
    button.IsButtonEnable = false; // The finger is still on it.
    Release();
    Frames(30);
    EXPECT_EQ(button.GetObject().Scale().x, 1);
    Tap(button.GetObject());
    EXPECT_EQ(sounds.size(), 1u);
}

// ---- Gauges

class GaugeTest : public WidgetsTest
{
protected:
    Gauge::Callback Note()
    {
        return [this](float ratio) { ratios.push_back(ratio); };
    }

    Gauge& gauge = Instantiate<Gauge>("Prefab/Common/Gauge", &screen); // 300 long
    const UiRect& bar = *UiRect::Of(*gauge.GetObject().FindBelow("_gaugeInner"));
    std::vector<float> ratios;
};

TEST_F(GaugeTest, FillsAtOnceWithinItsLength)
{
    // The gauge begins full. Below, -1 counts as 0, and the first call alone carries a callback,
    // so ratios holds one value.
    EXPECT_EQ(bar.Width(), 300);
    gauge.SetGauge(0.5f, false, {}, {}, Note());
    EXPECT_EQ(bar.Width(), 150);
    gauge.SetGauge(-1);
    EXPECT_EQ(bar.Width(), 0);
    EXPECT_THAT(ratios, ElementsAre(0.5f));
}

TEST_F(GaugeTest, GrowsInASecondAndTellsOnce)
{
    gauge.SetGauge(0);
    gauge.SetGauge(0.5f, true, {}, {},
                   [this](float ratio)
                   {
                       ratios.push_back(ratio);
                       gauge.SetGauge(1, true, {}, {}, Note()); // Goes on from there.
                   });
    Frames(30);
    // Half of the way to 150 after half a second; 5 allows for two frames of 2.5 each.
    EXPECT_NEAR(bar.Width(), 75, 5);
    Frames(35);
    EXPECT_THAT(ratios, ElementsAre(0.5f));
    // The second fill began inside the first callback, from 150 on; after 130 frames in all both
    // seconds have passed.
    Frames(65);
    EXPECT_THAT(ratios, ElementsAre(0.5f, 1));
    EXPECT_EQ(bar.Width(), 300);
}

// ---- Touches and collisions

TEST_F(WidgetsTest, KnowsWhereFingersAre)
{
    EXPECT_FALSE(TouchUtil::GetTouch0());
    Input::Current().Touch(1, {0, 0});
    Input::Current().Touch(2, {10, 20});
    Frames(1);
    EXPECT_EQ(TouchUtil::TouchCount(), 2);
    EXPECT_EQ(TouchUtil::AverageTouchPos(), Vec2(5, 10));
    EXPECT_EQ(TouchUtil::GetTouch0()->type, WrappedTouch::Type::Touch);
}

TEST_F(WidgetsTest, ReportsCollisions)
{
    using ECheckType = CollisionChecker::ECheckType;
    for (const auto& [type, most] :
         std::map<ECheckType, size_t>{{ECheckType::Ignore, 0}, {ECheckType::Once, 1}})
    {
        // Both objects are put together while inactive, so that body and checker are set before
        // they take part.
        Object& ground = Object::Create("Ground", nullptr, false);
        ground.Add<Body>().kind = BodyKind::FIXED;
        ground.SetActive(true);
        Object& ball = Object::Create("Ball", nullptr, false);
        ball.SetPosition({0, 200, 0});
        ball.Add<Body>().bounce = 0.8f;
        auto& checker = ball.Add<CollisionChecker>();
        checker.CheckType = type;
        size_t count = 0;
        checker.CollideStream().Subscribe([&](const Collision&) { ++count; });
        ball.SetActive(true);
        // A bounce of 0.8 makes the ball hit the ground again and again in these 4 s, so a count
        // of 1 is due to Once.
        Frames(240);
        EXPECT_EQ(count, most);
        ground.Destroy();
        ball.Destroy();
    }
}
}
