/*
 * Plays through the end of two races: he wins a stage, gives up another, stays away for a day and
 * claims both rewards. The books give him his lead beforehand, and later tell when each reward has
 * been booked.
 */
#include "tests/journeys/endurance/Errand.h"

#include <gmock/gmock.h>

namespace
{
constexpr double ERRAND_DAY = 24 * 3600;

// He leads in the star collector and in the top league, clears one more stage, and comes back when they are
// over.
class Races final : public Errand
{
public:
    explicit Races(const std::string& folder) : Errand(folder)
    {
        // From January 1, the 31 days of January, 28 of February and 2 more lead to March 3.
        constexpr int DAYS_TO_MARCH_3 = 61;
        clock->Advance(DAYS_TO_MARCH_3 * ERRAND_DAY);
        StartWith(
            [](standin::Player& books)
            {
                books.SkipTo(player::Player::LAST_STAGE + 1);
                books.topLeague = {.season = 1, .trophies = LEAD};
                books.starRace = {.season = 263210, .stars = LEAD, .joined = books.created};
                books.eventClaims["10002"] = {.turn = "2026-03-02 00:00:00", .level = 7};
            });
    }

    void Run() override
    {
        Insist([this] { player.EnterStage().Play(player::BoardSense::Aim::WIN); },
               [this] { return Books().topLeague.trophies > LEAD; });
        // The lost game must not change the trophies: CheckBooks wants just the one from the win,
        // 501.
        Insist([this] { player.EnterStage().PlayUntilLost().GiveUp(); });
        phone.Quit();
        // The clock moves while the game is shut, so he finds the races over at his next start.
        clock->Advance(ERRAND_DAY);
        Insist([this] { Claim("PopupCommonReward", "BTN_Claim"); },
               [this] { return Books().starRace.rewarded != 0; });
        Insist([this] { Claim("PopupTopLeagueReward", "BTN_OK"); },
               [this] { return Books().topLeague.rewarded != 0; });
    }
    void CheckBooks() const override
    {
        constexpr int CLEAR_COINS = 5;
        constexpr int STAR_COINS = 150;
        constexpr int LEAGUE_COINS = 500;
        EXPECT_EQ(Books().topLeague.trophies, LEAD + 1);
        // 5 + 150 + 500 make 655 coins, so a reward paid twice or not at all shows.
        EXPECT_EQ(Books().coins, COINS + CLEAR_COINS + STAR_COINS + LEAGUE_COINS);
    }

private:
    static constexpr int LEAD = 500;

    // What he has closed on his way greets him again after a start.
    void Claim(std::string_view popup, std::string_view button)
    {
        phone.Quit();
        phone.Start();
        player.AwaitGreeting(popup, "PopupStarCollector").Tap(button).Wait(3);
    }
};
}

std::vector<Errand::Kind> Errand::WithRaces()
{
    return {Kind::Of<Races>("Races")};
}
