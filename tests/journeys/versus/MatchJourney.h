#pragma once

#include "tests/player/Journey.h"

// Games against others, as a player meets them.
class MatchJourney : public Journey
{
protected:
    static constexpr int PAST_ALL_LOCKS = 31;
    static constexpr int TEST_ROOMS = 5;         // his first matches, against bots on the phone
    static constexpr double LONGEST_MATCH = 600; // seconds
    static constexpr int AMID_A_GRADE = 50;      // league points: no match leads out of that grade

    void StartAfterMatches(int count, int leagueScore = AMID_A_GRADE)
    {
        const auto prepare = [=](standin::Player& books)
        {
            books.SkipTo(PAST_ALL_LOCKS);
            books.leagueScore = leagueScore;
            books.flags["TUTORIAL_CLEAR"] = "210,211,212,213"; // the lessons before the first match
            books.flags["royal_test_cnt"] = std::to_string(count);
        };
        server.StartPlayersWith(prepare);
        player.SignInAsGuest().ReachHome();
        player.Tap("BlitzButton").WaitFor("BTN_QuickMatch");
    }
    void EnterMatch()
    {
        player.Tap("BTN_QuickMatch").WaitForPopup("PopupBlitzReady");
        player.WaitUntil("a board to play on", player::BoardSense::AwaitsMove, 60);
    }
    // From the ranking into the next match, past the badge of a new grade.
    void PlayAgain()
    {
        player.Tap("Play again").WaitUntil("the way on", [] { return SeesGradeUp() || SeesRoom(); });
        if (SeesGradeUp())
            player.Tap("BTN_OK").WaitForPopup("PopupBlitzReady");
    }
    static bool SeesGradeUp() { return player::Sight::TopPopup() == "PopupRoyalGradeUp"; }
    static bool SeesRoom() { return player::Sight::TopPopup() == "PopupBlitzReady"; }
    static bool SeesRanking() { return player::Sight::TopPopup() == "PopupBlitzRank"; }
    std::string LeagueScore() const { return std::to_string(Books().leagueScore); }
    // Until the ranking comes, or nothing but the page. He thinks so many seconds before each move.
    void PlayOn(double seconds)
    {
        const double end = phone.Now() + LONGEST_MATCH;
        while (!SeesRanking() && !player.CanTap("BTN_QuickMatch") && !player.CanTap("ButtonCenter") &&
               phone.Now() < end)
        {
            player.MakeMove(player::BoardSense::Aim::WIN);
            player.Wait(seconds);
        }
    }
};
