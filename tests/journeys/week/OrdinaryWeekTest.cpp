/*
 * Takes one player on a simulated clock from his first start on a Monday evening to the next
 * Monday, and checks in the books that gifts, boxes, purchases and prizes come as they should. The
 * constructor sets the clock before the phone is used, and ComeBackOn and PassUntil only move it
 * forward, so the days have to be visited in order. Helpers such as TakeGiftOf begin and end at
 * home, which lets them follow one another. What is earned on one day is often needed on a later
 * one, such as the stars for Saturday's prize.
 */
#include "tests/player/Journey.h"

namespace
{
using player::Sight::TopPopup;
using testing::IsEmpty;

enum Day
{
    MONDAY,
    TUESDAY,
    WEDNESDAY,
    THURSDAY,
    FRIDAY,
    SATURDAY,
    SUNDAY,
    NEXT_MONDAY,
};

// The first week of the server's calendar, on a new phone.
class OrdinaryWeek : public Journey
{
protected:
    static constexpr double HOUR = 3600;
    static constexpr int64_t STARS_OF_BEST_RIVAL = 60;

    OrdinaryWeek()
    {
        // 15:00 UTC on that Sunday is midnight in Seoul, nine hours ahead.
        clock->SetDate("2026-03-01 15:00"); // In Seoul Monday begins.
        PassUntil(MONDAY, 20);
    }

    void PassUntil(Day day, double hour)
    {
        // Hours count from Monday's midnight: Wednesday at 21 is (2 * 24 + 21) * 3600 = 248400
        // seconds after it, less what has already passed.
        const double time = _mondaysMidnight + (day * 24 + hour) * HOUR - clock->seconds;
        // A time that is already over fails the test and leaves this method, but the caller goes
        // on with the clock unmoved.
        ASSERT_GT(time, 0);
        // A running phone has to live through the time as a suspended one. When it is off, as
        // after Quit, only the clock moves.
        phone.IsRunning() ? phone.Suspend(time) : clock->Advance(time);
    }
    // The phone has been in his pocket since he last played.
    void ComeBackOn(Day day, double hour)
    {
        PassUntil(day, hour);
        player.FindWayHome();
    }
    void EndEvening()
    {
        player.Tap("HomeButton").FindWayHome();
        EXPECT_THAT(FindWrongCounters(), IsEmpty());
    }

    // ---- Stages
    // By doing what he is shown, from the first start on.
    void LearnFirstStages()
    {
        constexpr int STAGES = 4;
        player::Player newcomer(phone);
        newcomer.BeCurious();
        newcomer.SignInAsGuest();
        // This condition also does the playing: each try fills in the name if he is asked for it,
        // plays on and then looks whether he is past stage 4.
        const auto hasLearnt = [&]
        {
            if (TopPopup() == "PopupUserProfile")
                newcomer.Type("_inputFieldName", "BoPeep").Tap("BTN_Save");
            newcomer.PlayOn();
            return Books().stage > STAGES;
        };
        newcomer.WaitUntil("the later stages", hasLearnt, HOUR);
        EXPECT_EQ(Books().profile.nickname, "BoPeep");
        player.ReachHome();
    }
    void ClearStages(int count)
    {
        // The goal is fixed once, before the first stage, while the books are read again each
        // round. A stage that was not cleared is simply played again.
        for (const int wanted = Books().stage + count; Books().stage < wanted;)
            player.ClearStage();
        // Several star rewards may be waiting, so they are taken until the count no longer shows.
        // The three seconds let it appear first.
        while (player.Wait(3).Sees("TXT_RewardCount"))
            player.Tap("BTN_Chest").WaitFor("TXT_Screen").Tap("PopupStarArriveReward/BTN_Close").ReachHome();
    }
    void LoseAllHearts()
    {
        while (Books().hearts > 0)
            player.EnterStage().AwaitTurn().Tap("BTN_pause").Tap("BTN_Quit").Tap("BTN_Leave").ReachHome();
    }

    // ---- What each day has for him
    void TakeGiftOf(Day day)
    {
        player.Tap("OfferEventAttend").WaitForPopup("PopupCommonReward").Tap("BTN_Claim").Wait(3);
        // MONDAY is 0, so Monday's gift gives level 1 and Sunday's level 7. The level grows by
        // gifts taken, so the test must not leave out a day.
        EXPECT_EQ(Books().eventClaims["10002"].level, day + 1);
        player.FindWayHome().Tap("OfferEventAttend").WaitForPopup("PopupEventAttend").Wait(3);
        EXPECT_EQ(TopPopup(), "PopupEventAttend") << "it is given once a day";
        player.FindWayHome();
    }
    void OpenBoxes()
    {
        player.Tap("OfferAttend").WaitForPopup("PopupAttendance");
        // At least one box is tapped, and the tapping goes on until the books have left set 1.
        // Some boxes bring a star reward on top, which has to be closed before the next one can be
        // reached.
        do
        {
            player.Tap("PopupAttendance/BTN_Box").Wait(2.5);
            if (TopPopup() == "PopupStarArriveReward")
                player.WaitFor("TXT_Screen").Tap("PopupStarArriveReward/BTN_Close").Wait(3);
            player.WaitForPopup("PopupAttendance");
        } while (Books().attendance.set == 1);
        player.FindWayHome();
    }
    void TakeFreeCoins()
    {
        const int64_t coins = Books().coins;
        player.TakeFreeCoins().Tap("HomeButton").FindWayHome();
        EXPECT_EQ(Books().coins, coins + 10);
    }
    void EmptyMailbox()
    {
        player.Tap("BTN_Mail");
        // The books decide when the box is empty, not the screen. Only some mail opens a reward,
        // so its button is pressed only if it can be.
        while (!Books().mail.empty())
        {
            player.Tap("Side/BTN_Mail").Wait(2);
            if (player.CanTap("PopupReward/BTN_OK"))
                player.Tap("PopupReward/BTN_OK");
        }
        player.ReachHome();
    }

    // All that his points are worth by now.
    void TakeRewardsForPoints(int least)
    {
        player.Tap("OfferRPEvent").WaitForPopup("PopupRecommendPoint").Wait(1);
        while (player.CanTap("PopupRecommendPoint/BTN_Get"))
        {
            player.Tap("PopupRecommendPoint/BTN_Get").WaitForPopup("PopupCommonReward").Tap("BTN_OK");
            player.WaitForPopup("PopupRecommendPoint").Wait(1);
        }
        // The level may be higher than asked for, since all the rewards within reach have been
        // taken.
        EXPECT_GE(Books().eventClaims["10001"].level, least);
        player.FindWayHome();
    }
    void TakeCelebritysGift(int stage)
    {
        player.Tap("OfferTovelaEventStage").WaitForPopup("PopupTovelaEventStage").Tap("BTN_Reward");
        player.WaitForPopup("PopupCommonReward").Tap("BTN_Claim").WaitForPopup("PopupTovelaEventStage");
        EXPECT_EQ(Books().eventClaims["10003"].level, stage);
        player.FindWayHome();
    }
    void BuyPackage()
    {
        const int64_t coins = Books().coins;
        player.Tap("OfferOpenPackage").WaitForPopup("PopupOpenPackage").Wait(3).Tap("OBJ_SilverTab/BTN_Buy");
        player.Tap("BTN_StoreBuy").WaitForPopup("PopupPaymentSucess").Tap("BTN_OK").Wait(1).FindWayHome();
        EXPECT_EQ(Books().coins, coins + 300);
    }
    // He looks into the jar when the race is over.
    void TakeStarPrize()
    {
        player.AwaitGreeting("PopupCommonReward", "PopupStarCollector").Tap("BTN_Claim").Wait(3);
        EXPECT_NE(Books().starRace.rewarded, 0);
        player.FindWayHome().Tap("OfferStarCollector").Wait(5);
        // The second look must open the jar itself; a reward popup here would mean that the prize
        // is given twice.
        EXPECT_EQ(TopPopup(), "PopupStarCollector") << "he has had it";
        player.FindWayHome();
    }

    // ---- His guild
    void JoinGuild()
    {
        player.Tap("FamButtom").Tap("BTN_Agree").WaitForPopup("PopupImageGuide").PressBack().WaitForPopup("");
        player.Tap("SearchTab/Off").Type("_inputName", "AcornClub").Tap("BTN_Search").Tap("BTN_Join");
        // The path picks the button within the popup, as the list of guilds has a BTN_Join too.
        player.WaitForPopup("PopupFamilyInfo").Wait(1).Tap("Background/BTN_Join").WaitFor("BTN_FamInfo");
        player.Type("INPUT_inputField", "Hello, everybody!").WaitFor("Hello, everybody!");
    }
    void AskGuildForHearts()
    {
        constexpr double UNTIL_ALL_HAVE_HELPED = 150;
        player.Tap("FamButtom").Tap("BTN_HeartRequest").Wait(UNTIL_ALL_HAVE_HELPED);
        player.Tap("HomeButton").FindWayHome();
    }
    void AttendGuild()
    {
        // He is still in the guild when this ends, as after JoinGuild, so EndEvening has to bring
        // him home before anything there is tapped.
        player.Tap("FamButtom").Wait(2).Tap("MyTeamTab/Off").Tap("BTN_Attend");
        player.WaitForPopup("PopupFamilyAttendConfirm").Tap("BTN_Confirm").WaitForPopup("");
        EXPECT_GT(Books().contribution, 0);
    }

private:
    // Members are initialised before the constructor's body, so this is read before SetDate. It
    // can stand for Monday's midnight only as long as SetDate leaves clock->seconds as it is.
    const double _mondaysMidnight = clock->seconds;
};

TEST_F(OrdinaryWeek, IsPaidOnceForEverythingAndLeavesNothingBehind)
{
    LearnFirstStages();
    ClearStages(8);
    EXPECT_GT(Books().streak.wins, 0);
    EmptyMailbox();
    TakeGiftOf(MONDAY);
    OpenBoxes();
    TakeFreeCoins();
    EndEvening();

    ComeBackOn(TUESDAY, 21);
    JoinGuild();
    EndEvening();
    TakeGiftOf(TUESDAY);
    BuyPackage();
    ClearStages(4);
    EndEvening();

    ComeBackOn(WEDNESDAY, 21);
    TakeGiftOf(WEDNESDAY);
    ClearStages(4);
    TakeRewardsForPoints(20);
    TakeCelebritysGift(15);
    // 23.99 is 36 seconds before midnight, so the 90 seconds of waiting carry the running game 54
    // seconds into Thursday.
    PassUntil(WEDNESDAY, 23.99);
    player.Wait(90).FindWayHome();
    TakeFreeCoins(); // the first call of the new day also brings its boxes
    OpenBoxes();
    EndEvening();

    ComeBackOn(THURSDAY, 13);
    TakeGiftOf(THURSDAY);
    LoseAllHearts();
    // Leaving stages unfinished has cost him his streak as well as his hearts.
    EXPECT_EQ(Books().streak.wins, 0);
    AskGuildForHearts();
    // The hearts from his guild come by mail, so they count only once the box has been emptied.
    EmptyMailbox();
    EXPECT_GE(Books().hearts, 5);
    AttendGuild();
    EndEvening();
    ClearStages(7);
    EndEvening();

    ComeBackOn(FRIDAY, 19);
    TakeGiftOf(FRIDAY);
    // He needs at least 61 stars to pass the best rival, and clears one stage at a time so as to
    // stop soon after that.
    while (Books().starRace.stars <= STARS_OF_BEST_RIVAL)
        ClearStages(1);
    EndEvening();

    // The phone is off while the race ends, so the prize has to greet him at a fresh start. It is
    // taken before anything else on Saturday, because the greeting comes first.
    phone.Quit();
    PassUntil(SATURDAY, 21);
    phone.Start();
    TakeStarPrize();
    EXPECT_FALSE(player.Sees("OfferOpenPackage")) << "his offer is over";
    TakeGiftOf(SATURDAY);
    EndEvening();

    ComeBackOn(SUNDAY, 21);
    EXPECT_TRUE(player.Sees("OfferRPEvent")) << "its rewards can still be taken";
    TakeRewardsForPoints(150);
    TakeGiftOf(SUNDAY);
    EndEvening();

    ComeBackOn(NEXT_MONDAY, 11);
    EXPECT_FALSE(player.Sees("OfferRPEvent"));
    EndEvening();
    // This comes last, when the week's events are over, so that whatever they left behind is
    // found.
    EXPECT_THAT(FindLeftovers(), IsEmpty());
}
}
