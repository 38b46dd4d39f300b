/*
 * Tests CoverCall, which wraps a callback so that SimpleLoading covers the screen while the call
 * is open. Dropping the callback unanswered counts as a failure, and the cover goes when the call
 * is dropped or when the page that owns it is left.
 */
#include "shell/calls/CoverCall.h"

#include "lobby/home/PageAdventureManager.h"
#include "lobby/system/PopupAppExit.h"
#include "server/api/calls/Leavable.h"
#include "tests/lobby/InLobby.h"

namespace game
{
namespace
{
using CoverCallTest = InLobby;

TEST_F(CoverCallTest, ADroppedCallLiftsTheCoverAlsoWhenItsPopupWasSweptAway)
{
    for (const bool isSwept : {false, true})
    {
        PopupManager& popups = PopupManager::Instance();
        popups.ShowUnlessOpen<PopupAppExit>();
        std::vector<bool> heard;
        request::Callback call =
            CoverCall(*popups.GetPopup<PopupAppExit>(), [&](bool success) { heard.push_back(success); });
        // Sweeping the popup away does not lift the cover. Dropping the call does, and then the
        // callback given for the swept popup is not told.
        if (isSwept)
            popups.Clear();
        Frames(5);
        EXPECT_TRUE(SimpleLoading::IsActive());

        call = {};
        Frames(2);
        EXPECT_FALSE(SimpleLoading::IsActive());
        EXPECT_EQ(heard, isSwept ? std::vector<bool>{} : std::vector{false});
    }
}

TEST_F(CoverCallTest, ACoveredCallFailsAsItWouldWithoutTheCover)
{
    Open();
    const request::Callback call = CoverCall(*Lobby().PageHome, request::Leavable([](bool) {}));
    EXPECT_EQ(call.failure, request::Failure::LEAVABLE);
}

TEST_F(CoverCallTest, APageCoversTheScreenNoLongerThanItShows)
{
    Open();
    const request::Callback call = CoverCall(*Lobby().PageHome, [](bool) {});
    Frames(60);
    EXPECT_TRUE(SimpleLoading::IsActive());
    const platform::Object& sign =
        *platform::World::Current().FindBehaviour<SimpleLoading>()->GetObject().Find("IconContainer");
    // After 60 frames the cover is up but its sign is not.
    EXPECT_FALSE(sign.IsActive());
    Frames(30);
    EXPECT_TRUE(sign.IsActive()) << "he waits for long";
    Lobby().OnMoveScreen(EPageType::BLITZ);
    Frames(120);
    EXPECT_FALSE(SimpleLoading::IsActive());
}
}
}
