// Frames and memory of an evening of games against nineteen others, drawn.
#include "bench/journeys/Memory.h"
#include "bench/journeys/WatchedEvening.h"
#include "tests/player/Sight.h"

namespace
{
constexpr int MATCHES = 5;
constexpr double USUAL_MS = 2;
constexpr double LONGEST_MATCH = 600; // seconds

void PlayMatch(player::Player& player)
{
    // Acts as well as looks: a popup about a new grade may lie on top, and is tapped away so that
    // a later look can find the room.
    const auto seesRoom = [&]
    {
        if (player::Sight::TopPopup() == "PopupRoyalGradeUp" && player.CanTap("BTN_OK"))
            player.Tap("BTN_OK");
        return player::Sight::TopPopup() == "PopupBlitzReady";
    };
    player.WaitUntil("the room", seesRoom).WaitUntil("a board", player::BoardSense::AwaitsMove, 60);
    const auto hasEnded = [&] { return player.Sees("Play again"); };
    // He moves until the ranking is on top. `Play again` may come later than that, hence the long
    // wait after the loop.
    while (player::Sight::TopPopup() != "PopupBlitzRank")
    {
        player.MakeMove(player::BoardSense::Aim::WIN);
        player.Wait(0.5);
    }
    player.WaitUntil("the end", hasEnded, LONGEST_MATCH);
}

void Matches(benchmark::State& state)
{
    WatchedEvening evening("matches-bench");
    // Given to the server before he signs in, so that the books are in this state when the game
    // first reads them.
    const auto prepare = [](standin::Player& books)
    {
        books.SkipTo(31);
        books.leagueScore = 50;
        books.flags["TUTORIAL_CLEAR"] = "210,211,212,213";
        books.flags["royal_test_cnt"] = "5";
    };
    for (auto _ : state)
    {
        evening.server.StartPlayersWith(prepare);
        evening.player.SignInAsGuest().ReachHome();
        evening.player.Tap("BlitzButton").Tap("BTN_QuickMatch");
        for (int match = 1; match <= MATCHES; ++match)
        {
            PlayMatch(evening.player);
            // Not after the last match, or a sixth would begin that nobody plays.
            if (match < MATCHES)
                evening.player.Tap("Play again");
        }
    }
    evening.NoteTimes(state, USUAL_MS);
    state.counters["MB at most"] = evening.MostMegabytes();
    // The highest mark of the whole process, less what the driver holds now, at the end.
    state.counters["MB resident, without driver"] = Memory::MostResident() - Memory::Now().driver;
}

BENCHMARK(Matches)->Unit(benchmark::kSecond)->Iterations(1);
}
