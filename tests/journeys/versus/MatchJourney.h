#pragma once

#include "tests/player/Journey.h"

// Games against others, as a player meets them.
class MatchJourney : public Journey
{
protected:
    static constexpr int PAST_ALL_LOCKS = 31;
    static constexpr int TEST_ROOMS = 5;         // his first matches, against bots on the phone
    static constexpr double LONGEST_MATCH = 600; // seconds

    void StartAfterMatches(int count, int leagueScore = 0)
    {
        const auto prepare = [=](standin::Player& books)
        {
            books.SkipTo(PAST_ALL_LOCKS);
            books.leagueScore = leagueScore;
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
