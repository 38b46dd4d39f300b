/*
 * Checks that covers over the screen hold back taps and darken it, and that they go when their
 * holder drops them, when their time is up or when the scene changes. The tests judge from
 * outside: one helper tries to close a fresh popup through the covers, another works out the
 * darkness from the overlays' pictures. Covers and SimpleLoading put up the same kind of overlay,
 * so several tests mix the two. Fades and delays need frames to pass before a check means
 * anything.
 */
#include "framework/ui/popups/ScreenCover.h"

#include "PopupStage.h"

#include "framework/ui/popups/PopupSimple.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "platform/ui/Picture.h"

#include <gmock/gmock.h>

using namespace game;
using platform::Object;

namespace
{
class ScreenCoverTest : public PopupStage
{
protected:
    ScreenCoverTest() { Frames(A_SECOND); }

    static constexpr int A_SECOND = 60;

    // Whether a tap on a popup's close mark gets through.
    bool IsTouchable()
    {
        // Each call opens its own popup and clears it away, so one test can ask several times. The
        // answer is read before Clear, because popup is just a reference to what Clear takes away.
        DimmedPopup& popup = Open();
        Frames(2);
        Tap(*popup.GetObject().Find("Background/BTN_exit"));
        const bool isTouched = popup.isClosed();
        popups.Clear();
        Frames(1);
        return isTouched;
    }
    // The dimming of all that covers the screen together, once that has changed.
    float Darkness()
    {
        Frames(A_SECOND);
        // Layers multiply the light they let through: two of 0.5 would leave 0.25, a darkness of
        // 0.75. Root objects without the overlay prefix don't count, so an alert's own dimmer is
        // left out.
        float light = 1;
        for (const Object* object : world.Roots())
            if (object->Name().starts_with("[SIMPLE_LOADING_POPUP_"))
                light *= 1 - object->FindBelow("_imgDimmed")->Get<platform::Picture>()->GetColor().a;
        return 1 - light;
    }
};

TEST_F(ScreenCoverTest, NobodyLiftsTheCoverOfAnother)
{
    ScreenCover purchase(ScreenCover::DIMMED);
    {
        const ScreenCover page(ScreenCover::UNSEEN);
        SimpleLoading::Show();
        EXPECT_TRUE(SimpleLoading::Hide(true));
        // Two covers are still up here, yet there is nothing more to hide: Hide doesn't reach the
        // covers of others.
        EXPECT_FALSE(SimpleLoading::Hide(true));
    }
    EXPECT_FALSE(IsTouchable());
    purchase.Lift();
    EXPECT_TRUE(IsTouchable());
}

TEST_F(ScreenCoverTest, GoesWithTheCallbackThatHoldsIt)
{
    std::function<void()> answered = [cover = ScreenCover(ScreenCover::UNSEEN)] {};
    // Copying a std::function copies what it holds, so both callbacks now hold the cover. It must
    // outlast the first and go with the second.
    std::function<void()> copy = answered;
    answered = {};
    EXPECT_FALSE(IsTouchable());
    copy = {};
    EXPECT_TRUE(IsTouchable());
}

TEST_F(ScreenCoverTest, GoesInTimeOrWithItsScene)
{
    ScreenCover cover(ScreenCover::DIMMED);
    cover.LiftAfter(1);
    // Half of the second has passed here, and one and a half at the next check.
    Frames(A_SECOND / 2);
    EXPECT_TRUE(SimpleLoading::IsActive());
    Frames(A_SECOND);
    EXPECT_FALSE(SimpleLoading::IsActive());

    cover = ScreenCover(ScreenCover::DIMMED);
    platform::World::DefineScene("Next", [] {});
    world.LoadScene("Next");
    Frames(2);
    EXPECT_FALSE(SimpleLoading::IsActive());
    const ScreenCover next(ScreenCover::DIMMED);
    // This cover already went with its scene. Lifting it late must not take away the one that next
    // has put up since.
    cover.Lift();
    EXPECT_TRUE(SimpleLoading::IsActive());
}

TEST_F(ScreenCoverTest, ADarkScreenSoonShowsThatTheGameHasNotStopped)
{
    const ScreenCover cover(ScreenCover::DIMMED);
    const Object& sign = *SimpleLoading::GetSimpleLoading("COVER_1")->GetObject().Find("IconContainer");
    Frames(A_SECOND);
    EXPECT_FALSE(sign.IsActive());
    Frames(A_SECOND / 2);
    EXPECT_TRUE(sign.IsActive());
}

TEST_F(ScreenCoverTest, WhoWaitsForLongMayLeave)
{
    const ScreenCover cover(ScreenCover::UNSEEN);
    cover.OfferWayOut([this] { log.push_back("left"); });
    const auto& overlay = *SimpleLoading::GetSimpleLoading("COVER_1");
    const Object& button = *overlay.GetObject().Find("BTN_StopWaiting");
    // The way out is still closed after 9 seconds, for the back key as well, and open after 11.
    Frames(9 * A_SECOND);
    EXPECT_FALSE(button.IsActive());
    EXPECT_FALSE(SimpleLoading::LeaveByBackKey());

    Frames(2 * A_SECOND);
    Tap(button);
    EXPECT_THAT(log, testing::ElementsAre("left"));
    EXPECT_FALSE(SimpleLoading::IsActive());
}

TEST_F(ScreenCoverTest, SeveralAreAsDarkAsTheDarkest)
{
    const ScreenCover faint(0.25f);
    {
        const ScreenCover dark(0.5f);
        // If all of them dimmed, 0.25 and 0.5 would make 1 - 0.75 * 0.5 = 0.625 together.
        SimpleLoading::Show(0);
        EXPECT_FLOAT_EQ(Darkness(), 0.5f);
    }
    EXPECT_FLOAT_EQ(Darkness(), 0.25f);
    PopupSimple::Alert("The line is down"); // Its own dimmer is dark enough.
    EXPECT_FLOAT_EQ(Darkness(), 0);
}

TEST_F(ScreenCoverTest, OnlyAlertsAreAnsweredAboveIt)
{
    const ScreenCover before(ScreenCover::DIMMED);
    PopupSimple::Alert("The line is down", {}, [this](const HashtablePtr&) { log.push_back("closed"); });
    // The alert now has a cover from before it and one from after it, and a loading overlay too.
    // Its button must still get the tap.
    const ScreenCover after(ScreenCover::DIMMED);
    SimpleLoading::Show();
    Frames(A_SECOND);
    Tap(*popups.topPopup()->GetObject().Find("Background/ButtonCenter"));
    Frames(A_SECOND);
    EXPECT_THAT(log, testing::ElementsAre("closed"));

    PopupSimple::Alert("The line is down");
    Frames(A_SECOND);
    EXPECT_TRUE(popups.topPopup()->OnAndroidBackbutton());
    EXPECT_TRUE(popups.topPopup()->isClosed());
}
}
