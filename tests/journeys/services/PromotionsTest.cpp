/*
 * Follows a player who takes up an offer to try another app, from the badge in the lobby to the
 * reward and its popup. BTN_AppGo opens the other app and BTN_AppLeave brings him back, upon which
 * the game asks getAllUserPromo how his offers stand. The tests lose, delay or refuse answers on
 * this way and check when he is told. What he was given is read from the mail in the server's
 * books, apart from what the popups say.
 */
#include "tests/journeys/services/ServicesJourney.h"

using standin::Fault;
using testing::ElementsAre;
using testing::HasSubstr;

namespace
{
class PromotionJourney : public ServicesJourney
{
protected:
    // Keeps duplicates, so a reward that is paid twice shows as two entries.
    std::vector<std::string> Rewards() const
    {
        std::vector<std::string> goods;
        for (const standin::Player::Mail& mail : Books().mail)
            if (mail.promotion != 0)
                goods.push_back(mail.goods);
        return goods;
    }
};

TEST_F(PromotionJourney, WhoTriesAnotherAppIsRewardedOnceAlsoWhenAnswersAreLost)
{
    clock->SetDate("2026-01-01 12:00");
    StartAt(5);
    EXPECT_TRUE(player.Sees("XPromoBadge/time_bg"));
    EXPECT_THAT(player.Reads("XPromoBadge/time"), testing::MatchesRegex("[0-9]+d left"));
    player.Tap("XPromoBadge/collider").Tap("OfferCell/collider").WaitFor("Install");
    server.Spoil({.kind = Fault::LOST_ANSWER, .call = "/xpromo2entry/requestCompleteUserPromos"});
    player.Tap("BTN_AppGo").WaitFor("Play a round").Wait(3);
    server.Spoil({.kind = Fault::LOST_ANSWER, .call = "/xpromo2entry/getAllUserPromo"});
    player.Tap("BTN_AppLeave").Wait(3);
    // The server has booked the reward although its answer got lost. He hears of it below, when he
    // comes back once more and the game asks again.
    EXPECT_THAT(Rewards(), ElementsAre("1:0:300"));
    EXPECT_FALSE(player.Sees("PopupSimple"));

    player.LeaveFor(5).WaitForPopup("PopupSimple");
    EXPECT_THAT(player.Reads("TXT_contents"), HasSubstr("Snailway"));
    player.Tap("ButtonCenter").Wait(2);
    EXPECT_FALSE(player.Sees("XPromoBadge/time_bg")); // that offer is over
    player.LeaveFor(5).Wait(3);
    EXPECT_FALSE(player.Sees("PopupSimple"));
    EXPECT_THAT(Rewards(), ElementsAre("1:0:300"));

    player.Restart().Wait(3);
    EXPECT_FALSE(player.Sees("PopupSimple"));
}

// Two gifts are told of one after the other, but not on the way to the title.
TEST_F(PromotionJourney, WhatHasNotBeenReadIsNotToldOnTheTitle)
{
    StartAt(5);
    player.Tap("XPromoBadge/collider").Tap("Cell/collider").Tap("BTN_AppGo").WaitFor("Play a round").Wait(3);
    // The button that opened the other app now plays its rounds.
    for (int round = 0; round < 5; ++round)
        player.Tap("BTN_AppGo").Wait(3);
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "message/stat", .code = 102});
    player.Tap("BTN_AppLeave").WaitForPopup("PopupSimple").Wait(3);
    // The other gift is told first; the one that names Puffloaf has to wait until the notice is
    // closed.
    EXPECT_THAT(player.Reads("TXT_contents"), testing::Not(HasSubstr("Puffloaf")));
    player.Tap("ButtonCenter").WaitFor("Not again today").Wait(1);
    EXPECT_FALSE(player.Sees("PopupSimple"));
    player.Tap("BTN_Close").AwaitGreeting("PopupSimple");
    EXPECT_THAT(player.Reads("TXT_contents"), HasSubstr("Puffloaf"));
}

// It has promised him tickets there for the stages that he clears here.
TEST_F(PromotionJourney, AnotherAppHearsHowFarHeHasComeHere)
{
    StartAt(10);
    player.Tap("XPromoBadge/collider").Tap("OfferCell/collider").Tap("BTN_AppGo").WaitFor("Play a round");
    // The popup for trying the app is closed here, so the one awaited after the stage must be a
    // new one.
    player.Wait(3).Tap("BTN_AppLeave").WaitForPopup("PopupSimple").Tap("ButtonCenter").Wait(2);
    player.EnterStage().PlayUntilCleared().Tap("BTN_OK").AwaitGreeting("PopupSimple");
    EXPECT_THAT(player.Reads("TXT_contents"), HasSubstr("3 train tickets"));
}

TEST_F(PromotionJourney, WhatIsToldDuringAGameWaitsForTheLobby)
{
    StartAt(5);
    player.Tap("XPromoBadge/collider").Tap("OfferCell/collider").Tap("BTN_AppGo").WaitFor("Play a round");
    player.Wait(3);
    server.Spoil({.kind = Fault::LATE, .call = "/xpromo2entry/getAllUserPromo", .seconds = 12});
    // The twelve seconds in the stage outlast the delay, so the answer comes in while he plays.
    player.Tap("BTN_AppLeave").EnterStage().WaitFor("BTN_pause").Wait(12);
    EXPECT_FALSE(player.Sees("PopupSimple"));
    player.PlayUntilCleared().Tap("BTN_OK").AwaitGreeting("PopupSimple");
    EXPECT_THAT(player.Reads("TXT_contents"), HasSubstr("Snailway"));
}

// Its popup would show nothing but the keys of its texts.
TEST_F(PromotionJourney, WhoSignsInAgainSeesNoBadgeBeforeTheServerAnswers)
{
    StartAt(5);
    // Shows that the badge is there when getStatics is answered, which gives its absence below a
    // meaning.
    EXPECT_TRUE(player.Sees("XPromoBadge"));
    server.Spoil({.kind = Fault::LATE, .call = "/xpromo2entry/getStatics", .seconds = 60});
    player.Tap("BTN_Setting").Tap("BTN_Logout").Tap("ButtonRight").WaitFor("BTN_SNSLogin");
    player.Tap("BTN_SNSLogin").Tap("BTN_Account1").ReachHome();
    EXPECT_FALSE(player.Sees("XPromoBadge"));
}

TEST_F(PromotionJourney, TheGamePlaysOnWithoutThePromotionServer)
{
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "/xpromo2entry/", .times = Fault::ALWAYS});
    StartAt(5);
    EXPECT_FALSE(player.Sees("XPromoBadge"));
    player.EnterStage().PlayUntilCleared();
}
}
