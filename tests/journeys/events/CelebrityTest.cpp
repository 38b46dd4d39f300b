#include "tests/journeys/events/GiftJourney.h"

namespace
{
using standin::Fault;

class CelebrityJourney : public GiftJourney
{
protected:
    void OpenInvitation()
    {
        player.Tap("OfferTovelaEventStage").WaitForPopup("PopupTovelaEventStage").Wait(0.5);
    }
};

TEST_F(CelebrityJourney, ReachedStagesPayOneAfterTheOther)
{
    ArriveAt(26);
    OpenInvitation();
    for (const int stage : {15, 25})
    {
        player.Tap("PopupTovelaEventStage/BTN_Reward").WaitForPopup("PopupCommonReward").Tap("BTN_Claim");
        player.WaitForPopup("PopupTovelaEventStage").Wait(0.5);
        EXPECT_EQ(Books().eventClaims["10003"].level, stage);
    }
    EXPECT_FALSE(player.Sees("PopupTovelaEventStage/BTN_Reward"));
    EXPECT_EQ(CountOf("3001"), 3);
}

// The topmost row is the last stage.
TEST_F(CelebrityJourney, AFilmThatCannotBeHadNowLeavesThePopupInOrder)
{
    phone.Expect("tovela_event_link");
    ArriveAt(60);
    OpenInvitation();
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "/Video/tovela_event_link_4.mp4", .code = 500});
    player.Tap("PopupTovelaEventStage/BTN_Show").Wait(3);
    EXPECT_FALSE(player.Sees("TovelaPlayer"));
    player.Tap("PopupTovelaEventStage/BTN_exit").WaitForPopup("");
}

TEST_F(CelebrityJourney, HeMayStopWaitingForAFilmThatDoesNotCome)
{
    constexpr double UNTIL_HE_MAY_LEAVE = 11;
    ArriveAt(60);
    OpenInvitation();
    server.Spoil({.kind = Fault::LATE, .call = "/Video/tovela_event_link_4.mp4", .seconds = 1000});
    player.Tap("PopupTovelaEventStage/BTN_Show").Wait(UNTIL_HE_MAY_LEAVE).Tap("BTN_StopWaiting");
    player.Tap("PopupTovelaEventStage/BTN_exit").WaitForPopup("");
}
}
