/*
 * Runs two errands around matches against others: one buys help, plays a match and empties a
 * chest, the other takes a lesson. Both set up the server's books first, then tap through the
 * screens in steps given to Insist, mostly with a condition that reads the books to tell whether
 * the step took effect. At the end the coins must come out exactly, so a payment made twice shows.
 */
#include "framework/core/time/ServerTime.h"
#include "tests/journeys/endurance/Errand.h"

#include <gmock/gmock.h>

namespace
{
// He pays for all that helps in a match, plays one, and empties the chest that it has filled.
class League final : public Errand
{
public:
    explicit League(const std::string& folder) : Errand(folder)
    {
        ComeAtNoon();
        StartWith(
            [](standin::Player& books)
            {
                constexpr int PAST_ALL_LOCKS = 31;
                books.SkipTo(PAST_ALL_LOCKS);
                LeaveNoGifts(books);
                books.leagueScore = SCORE;
                books.flags["TUTORIAL_CLEAR"] = "210,211,212,213";
                books.flags["royal_test_cnt"] = "5"; // the matches against bots on the phone
            });
    }

    void Run() override
    {
        Insist([this] { player.Tap("RankButton").Wait(1).Tap("BTN_Royal/Off").Wait(2); });
        Insist([this] { Train(); }, [this] { return !Books().talents.empty(); });
        Insist([this] { OpenPage().Tap("BTN_BoostDraw").Wait(3); },
               [this] { return Books().flags.contains("boost"); });
        // Both are times in milliseconds: the chest's opening time must no longer lie ahead of the
        // server's clock.
        Insist([this] { SkipWait(); }, [this] { return Chest().opens <= Now(); });
        // With two matches already in the books, the one that he plays makes three, which both the
        // next step and CheckBooks expect.
        server.ChangeBooks(Books().id,
                           [](standin::Player& books) { books.leagueChests["silver"].matches = 2; });
        Insist([this] { PlayMatch(); }, [this] { return Chest().matches == 3; });
        Insist([this] { OpenPage().Tap("BTN_ChestReward").WaitFor("TXT_Screen"); },
               [this] { return Chest().emptied != 0; });
        StartAgainUntil([this] { return !Books().flags.contains("boost"); });
    }
    void CheckBooks() const override
    {
        constexpr int TALENT = 10;
        constexpr int BOOST = 10;
        constexpr int SKIPPED_WAIT = 3;
        constexpr int IN_CHEST = 30;
        // He pays 10 + 10 + 3 and gets 30, so he ends 7 above COINS. A talent paid for twice would
        // leave him 3 below.
        EXPECT_EQ(Books().coins, COINS - TALENT - BOOST - SKIPPED_WAIT + IN_CHEST);
        EXPECT_EQ(Chest().matches, 3);
    }

private:
    static constexpr int SCORE = 50; // in the middle of a grade

    // Gives a copy of the chest as the books have it now, so the conditions must call it anew each
    // time.
    standin::Player::LeagueChest Chest() const { return Books().leagueChests["silver"]; }
    int64_t Now() const { return static_cast<int64_t>(game::ServerTime::Now().UnixMilliseconds()); }
    // Gives the player back, so that each step can go on tapping from the open page.
    player::Player& OpenPage() { return player.Tap("BlitzButton").WaitFor("BTN_QuickMatch").Wait(1); }
    void Train()
    {
        OpenPage().Tap("BTN_Talent").WaitForPopup("PopupRoyalTalent").Wait(1);
        // The button goes by one of two names, so he taps the one that he sees.
        player.Tap(player.Sees("BTN_GetTalent") ? "BTN_GetTalent" : "BTN_GetTalent_Small").Wait(4);
    }
    void SkipWait()
    {
        OpenPage().Tap("BTN_TimeSkip").WaitForPopup("PopupRoyalBoxUnlock").Tap("BTN_Normal").Wait(3);
    }
    // He only looks on, and so is soon out.
    void PlayMatch()
    {
        constexpr double LONGEST_MATCH = 600;
        const auto isOver = [this] { return player.Sees("Play again"); };
        OpenPage().Tap("BTN_QuickMatch").WaitUntil("the ranking", isOver, LONGEST_MATCH).Tap("BTN_Close");
        player.WaitFor("BTN_QuickMatch").Wait(3);
    }
};

// He takes the first lesson in games against others.
class Lesson final : public Errand
{
public:
    explicit Lesson(const std::string& folder) : Errand(folder)
    {
        ComeAtNoon();
        StartWith(
            [](standin::Player& books)
            {
                constexpr int FIRST_WITH_MATCHES = 18;
                books.SkipTo(FIRST_WITH_MATCHES);
                LeaveNoGifts(books);
                books.flags["TUTORIAL_CLEAR"] = "14";
            });
    }

    void Run() override
    {
        // The books begin with "14" alone, so this holds only once the lesson has added "210".
        // League begins with that entry already there.
        const auto hasLearnt = [this]
        { return Books().flags["TUTORIAL_CLEAR"].find("210") != std::string::npos; };
        Insist([this] { Learn(); }, hasLearnt);
    }
    // The lesson neither costs nor earns coins.
    void CheckBooks() const override { EXPECT_EQ(Books().coins, COINS); }

private:
    void Learn()
    {
        player.Tap("BlitzButton").WaitFor("BTN_QuickMatch").Wait(1).Tap("BTN_QuickMatch");
        player.WaitForPopup("PopupTutorial").Tap("BTN_Training").AwaitTutorial().Learn();
    }
};
}

std::vector<Errand::Kind> Errand::WithMatches()
{
    return {Kind::Of<League>("League"), Kind::Of<Lesson>("Lesson")};
}
