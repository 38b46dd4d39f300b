/*
 * Follows one player through an evening of matches in which he pays for help, plays well and
 * badly, loses his line once and opens the chest that his matches have filled. Play takes him from
 * the page or the last ranking to the next ranking, so matches can be strung together. The chest
 * count and the coins run through the whole test, so a further match or purchase changes what is
 * expected later.
 */
#include "tests/journeys/versus/MatchJourney.h"

namespace
{
using testing::IsEmpty;

class VersusEvening : public MatchJourney
{
protected:
    static constexpr int COINS = 1000;
    static constexpr double WELL = 0.5; // seconds that he thinks before each move
    static constexpr double BADLY = 20;

    void Arrive()
    {
        constexpr int LOW_IN_GOLD = 705; // not even four wins lead out of that grade
        StartAfterMatches(TEST_ROOMS, LOW_IN_GOLD);
        server.ChangeBooks(Books().id, [](standin::Player& books) { books.coins = COINS; });
        // The coins were changed in the books after he had signed in, so he restarts to see them.
        player.Restart().Tap("BlitzButton").WaitFor("BTN_Talent").Wait(1);
    }
    // From the page or the last ranking to the next one. Gives his place.
    int Play(double secondsBeforeMove)
    {
        if (SeesRanking())
            PlayAgain();
        else
            player.Tap("BTN_QuickMatch");
        player.WaitForPopup("PopupBlitzReady").WaitUntil("a board", player::BoardSense::AwaitsMove, 60);
        PlayOn(secondsBeforeMove);
        player.WaitUntil("the end", [&] { return player.Sees("Play again"); }, LONGEST_MATCH);
        return std::stoi(player.Reads("TXT_PlayerCnt")); // "3/20"
    }
    int MatchesInChest() const { return Books().leagueChests["silver"].matches; }
};

TEST_F(VersusEvening, WinsAndLossesFillAChestAndWhatHeHasPaidForHelpsOnce)
{
    constexpr int TALENT = 10;
    constexpr int BOOST = 10;
    constexpr int SKIPPED_WAIT = 3;
    constexpr int IN_CHEST = 30;
    Arrive();
    player.Tap("BTN_Talent").WaitForPopup("PopupRoyalTalent").Wait(1).Tap("BTN_GetTalent_Small").Wait(4);
    player.PressBack().WaitForPopup("").Tap("BTN_TimeSkip").WaitForPopup("PopupRoyalBoxUnlock");
    player.Tap("BTN_Normal").WaitFor("0 / 3").Tap("BTN_BoostDraw").WaitFor("TXT_BoostTitle");
    // 1000 less 10, 3 and 10 leaves 977 coins.
    EXPECT_EQ(Books().coins, COINS - TALENT - SKIPPED_WAIT - BOOST);

    const int64_t score = Books().leagueScore;
    const int goodPlace = Play(WELL);
    EXPECT_FALSE(Books().flags.contains("boost"));
    EXPECT_GT(Books().leagueScore, score);
    // The good match is already over here, and the bad one is played within this line. The lower
    // place is the better one.
    EXPECT_LT(goodPlace, Play(BADLY));
    EXPECT_EQ(MatchesInChest(), 2);

    PlayAgain();
    player.WaitUntil("a board", player::BoardSense::AwaitsMove, 60).Wait(10);
    phone.SetOnline(false);
    PlayOn(WELL);
    phone.SetOnline(true);
    // The chest still stands at two, so the match he dropped out of does not count and one more is
    // needed to fill it.
    player.FindWayHome().Tap("BlitzButton").WaitFor("2 / 3"); // the room went on without him

    Play(WELL);
    // The points need time to fly before a badge can show, and an open badge would cover the
    // chest.
    player.Tap("BTN_Close").Wait(8);
    if (SeesGradeUp()) // after the points have flown
        player.Tap("BTN_OK").WaitForPopup("");
    player.Tap("BTN_ChestReward").WaitFor("TXT_Screen").Tap("BTN_Close").Wait(4);
    // The chest's 30 coins turn 977 into 1007, so a second payment or a second charge would show.
    EXPECT_EQ(Books().coins, COINS - TALENT - SKIPPED_WAIT - BOOST + IN_CHEST);
    player.Tap("HomeButton").ReachHome();
    EXPECT_THAT(FindWrongCounters(), IsEmpty());
    EXPECT_THAT(FindLeftovers(), IsEmpty());
}
}
