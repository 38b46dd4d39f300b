/*
 * Opens the attendance boxes as a player would and checks the count on the popup against the
 * books. Boxes come in sets of three: the first set is there each day, and the next has to be
 * earned by watching an ad. The tests interrupt this with a restart, midnight, a late ad or a
 * failed request, and no earned box may be lost. OpenBox expects the popup to be open and leaves
 * it open.
 */
#include "tests/journeys/events/GiftJourney.h"
#include "tests/journeys/services/SilentShop.h"

namespace
{
using standin::Fault;

class AttendanceJourney : public GiftJourney
{
protected:
    // Whatever jumps out of it is taken.
    void OpenBox(size_t number)
    {
        // The number counts from 0 among the boxes that the popup shows now, not among all that he
        // has ever opened.
        const auto boxes = player::Sight::Find("PopupAttendance/BTN_Box");
        ASSERT_GT(boxes.size(), number);
        player.TapAt(*player::Sight::Reach(*boxes[number])).Wait(2.5);
        // Some boxes bring up a reward popup, which would cover the next box if it stayed.
        if (player::Sight::TopPopup() == "PopupStarArriveReward")
            player.WaitFor("TXT_Screen").Tap("PopupStarArriveReward/BTN_Close").Wait(3);
        player.WaitForPopup("PopupAttendance");
    }
    // Sets count from 1, so set 2 with one box opened gives (2 - 1) * 3 + 1 = 4.
    int Opened() const { return (Books().attendance.set - 1) * 3 + Books().attendance.opened; }
};

TEST_F(AttendanceJourney, HeOpensThreeBoxesADayAndMoreForAds)
{
    ArriveAt(20);
    player.Tap("OfferAttend").WaitForPopup("PopupAttendance");
    EXPECT_EQ(player.Reads("TXT_RewardCnt"), "3/3");
    for (size_t box = 0; box < 3; ++box)
        OpenBox(box);
    EXPECT_EQ(Opened(), 3);
    EXPECT_EQ(Books().flags["user_show_frist_attend"], "True") << "the first set holds an item";

    player.Tap("PopupAttendance/BTN_AD").Tap("BTN_AdDone").Wait(2);
    // While the popup stays open the new boxes follow the old ones, so the fourth has number 3.
    OpenBox(3);
    EXPECT_EQ(Opened(), 4);
    player.PressBack().WaitForPopup("");

    player.Restart();
    player.Tap("OfferAttend").WaitForPopup("PopupAttendance");
    EXPECT_EQ(player.Reads("TXT_RewardCnt"), "2/3");
    // After the restart the count begins at 0 again, and two of the ad's three boxes are left.
    OpenBox(0);
    OpenBox(1);
    player.Wait(3).Tap("BTN_NextTime").WaitForPopup("");
    EXPECT_FALSE(player.Sees("OfferAttend"));

    player.LetHoursPass(24).ReachHome().Wait(1);
    EXPECT_TRUE(player.Sees("OfferAttend")) << "it comes by itself on a new day";
}

TEST_F(AttendanceJourney, WhoHasPaidMuchIsOfferedAsManyAsAnybody)
{
    constexpr const char* TREASURE = "4";
    ArriveAt(20, [](standin::Player& books) { books.purchases[TREASURE] = {books.created}; });
    EXPECT_TRUE(player.Sees("OBJ_MailAd")) << "coins for an ad";
    player.Tap("OfferAttend").WaitForPopup("PopupAttendance");
    for (size_t box = 0; box < 3; ++box)
        OpenBox(box);
    EXPECT_TRUE(player.Sees("PopupAttendance/BTN_AD"));
}

TEST_F(AttendanceJourney, BoxesThatAnAdHasEarnedWaitForHimToo)
{
    ArriveAt(20);
    player.Tap("OfferAttend").WaitForPopup("PopupAttendance");
    for (size_t box = 0; box < 3; ++box)
        OpenBox(box);
    player.Tap("PopupAttendance/BTN_AD").Tap("BTN_AdDone").Wait(2).PressBack().WaitForPopup("");
    player.Restart();
    player.Tap("OfferAttend").WaitForPopup("PopupAttendance");
    EXPECT_EQ(player.Reads("TXT_RewardCnt"), "3/3");
    for (size_t box = 0; box < 3; ++box)
        OpenBox(box);
    // The sum is 6 whether the books say set 2 with three opened or set 3 with none.
    EXPECT_EQ(Opened(), 6);
    player.PressBack().WaitForPopup("").Wait(1);
    EXPECT_FALSE(player.Sees("OfferAttend")) << "the next ones are for another ad";
}

TEST_F(AttendanceJourney, BoxesThatAnAdHasEarnedOutlastMidnight)
{
    clock->SetDate("2026-03-04 14:50"); // ten minutes before midnight in Seoul
    ArriveAt(20);
    player.Tap("OfferAttend").WaitForPopup("PopupAttendance");
    for (size_t box = 0; box < 3; ++box)
        OpenBox(box);
    player.Tap("PopupAttendance/BTN_AD").Tap("BTN_AdDone").Wait(2);
    OpenBox(3);
    // One of the earned boxes is open by now, and the day changes with the popup still on show.
    PassUntil("2026-03-05 00:00:01");
    player.Wait(3);
    OpenBox(4);
    OpenBox(5);
    player.PressBack().WaitForPopup("").Tap("OfferAttend").WaitForPopup("PopupAttendance");
    // Opened anew, the popup offers the three boxes of the new day.
    EXPECT_EQ(player.Reads("TXT_RewardCnt"), "3/3");
}

TEST_F(AttendanceJourney, BoxesThatAnAdEarnsLateComeToWhereHeIs)
{
    ArriveAt(20);
    const auto kit = std::make_shared<SilentAds>();
    // Needs the attendance popup open and comes back to it. The ad keeps silent, so after eleven
    // seconds he can stop waiting.
    const auto giveUpAd = [&]
    {
        player.Tap("PopupAttendance/BTN_AD").Wait(11).Tap("BTN_StopWaiting").WaitForPopup("PopupSimple");
        player.Tap("ButtonCenter").WaitForPopup("PopupAttendance");
    };
    SilentAds::Use(kit);
    player.Tap("OfferAttend").WaitForPopup("PopupAttendance");
    for (size_t box = 0; box < 3; ++box)
        OpenBox(box);
    giveUpAd();
    // The ad that he gave up opens after all, and its boxes join the popup that he is looking at.
    kit->openLate();
    player.Tap("BTN_AdDone").Wait(2);
    EXPECT_EQ(player.Reads("TXT_RewardCnt"), "3/3");
    for (size_t box = 3; box < 6; ++box)
        OpenBox(box);

    giveUpAd();
    player.PressBack().WaitForPopup("").Wait(1);
    EXPECT_FALSE(player.Sees("OfferAttend"));
    // This time the popup is closed, so the late ad has to bring the offer itself back.
    kit->openLate();
    player.Tap("BTN_AdDone").Wait(2).Tap("OfferAttend").WaitForPopup("PopupAttendance");
    EXPECT_EQ(player.Reads("TXT_RewardCnt"), "3/3");
}

TEST_F(AttendanceJourney, ABoxWhoseItemCouldNotBeNotedGivesItOnce)
{
    ArriveAt(20);
    player.Tap("OfferAttend").WaitForPopup("PopupAttendance");
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "userflag/update", .code = 987});
    int granted = 0;
    // Which box holds the item is not fixed here. The loop ends with the box after which the books
    // have the flag, or after three.
    for (size_t box = 0; box < 3 && Books().flags["user_show_frist_attend"].empty(); ++box)
    {
        OpenBox(box);
        granted = Opened();
    }
    // If the item came with the second box, one is left and the popup reads 1/3.
    EXPECT_EQ(player.Reads("TXT_RewardCnt"), platform::Format("{0}/3", 3 - granted));
}
}
