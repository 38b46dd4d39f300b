#include "tests/journeys/endurance/Arrival.h"

#include "framework/core/settings/EScene.h"
#include "platform/time/Random.h"

using player::Evening;
namespace BoardSense = player::BoardSense;
using BoardSense::Aim;

namespace
{
constexpr int64_t DAY = 86'400'000;
constexpr int STAGE = 32;
constexpr int FIRST_OF_LEAGUE = player::Player::LAST_STAGE + 1;
constexpr int LAST_OF_LEAGUE_MAP = 30;

void Start(Evening& evening)
{
    evening.phone.Start();
    evening.player.FindWayHome();
}

// Whatever has come before, the board is the same.
void BeginStage(Evening& evening)
{
    platform::Random::Seed(evening.phone.settings.seed);
    evening.player.EnterStage().AwaitTurn();
    platform::Random::Seed(evening.phone.settings.seed);
}

void AwaitLobby(Evening& evening)
{
    evening.phone.Start();
    evening.player.Tap("OBJ_Contents/BTN_Close"); // of the news on the title
    evening.player.WaitUntil("the lobby", game::EScene::IsLobbyScene);
}

// He plays on at once, whatever the lobby still has to ask for.
void EnterAndClear(Evening& evening)
{
    evening.player.FindWayHome();
    BeginStage(evening);
    evening.player.Play(Aim::WIN).FindWayHome();
}

void StartAndBeginStage(Evening& evening)
{
    Start(evening);
    BeginStage(evening);
}

void Lose(Evening& evening)
{
    evening.player.Play(Aim::LOSE).FindWayHome();
}

// He leaves it at once, for the others are never twice the same. A search that fails tells him so, and he
// tries again.
void LeaveMatch(Evening& evening)
{
    constexpr double LONGEST_SEARCH = 40;
    constexpr int MOST_TRIES = 3;
    player::Player& player = evening.player;
    const auto playAndLeave = [&player]
    {
        player.Tap("BlitzButton").Tap("BTN_QuickMatch");
        player.WaitUntil("a board to play on", BoardSense::AwaitsMove, LONGEST_SEARCH);
        player.PressBack().WaitForPopup("PopupStageQuit").Tap("BTN_Leave").WaitFor("BTN_QuickMatch");
    };
    for (int tries = 1; !player.Attempt(playAndLeave); ++tries)
        if (tries == MOST_TRIES)
            player.Fail("found no match");
}

void SeeEventsBegin(Evening& evening)
{
    evening.player.Wait(60);
}
}

void Arrival::TakePartInAll(standin::Player& books)
{
    constexpr const char* MAILBOX_AD = "2";
    const int64_t today = books.created + DAY + DAY / 4;
    books.adViews[MAILBOX_AD] = {today, today, today}; // as often as he may
    books.talents["1"] = 2;
    books.leagueScore = 350;
    books.topLeague = {.season = 1, .stage = LAST_OF_LEAGUE_MAP, .trophies = LAST_OF_LEAGUE_MAP - 1};
    books.starRace = {.season = 263210, .stars = 500, .joined = books.created};
    books.streak = {.season = 263210, .wins = 2};
    books.eventClaims["10001"] = {.turn = "2026-03-03 10:00:00", .level = 20, .latest = books.created};
    books.eventClaims["10002"] = {.turn = "2026-03-02 00:00:00", .level = 1, .latest = books.created};
    books.eventClaims["10003"] = {.turn = "2026-03-02 10:00:00", .level = 1, .latest = books.created};
    books.items["20002"].count = 60; // recommend points
}

// At the first, the star collector is over and its reward waits.
const std::vector<Arrival>& Arrival::All()
{
    static const std::vector<Arrival> all{
        {"Start", "2026-03-04 12:00", STAGE, [](Evening&) {}, Start, [](const auto&) { return true; }},
        {"Clear", "2026-03-03 12:00", STAGE, AwaitLobby, EnterAndClear,
         [](const auto& books) { return books.stage > STAGE; }},
        {"Loss", "2026-03-03 12:00", STAGE, StartAndBeginStage, Lose,
         [](const auto& books) { return books.failures > 0; }},
        {"Match", "2026-03-03 12:00", STAGE, Start, LeaveMatch, [](const auto&) { return true; }},
        {"LeagueClear", "2026-03-03 12:00", FIRST_OF_LEAGUE, AwaitLobby, EnterAndClear,
         [](const auto& books) { return books.topLeague.map > 1; }},
        {"Beginnings", "2026-03-12 00:59", FIRST_OF_LEAGUE, Start, SeeEventsBegin,
         [](const auto&) { return true; }},
    };
    return all;
}
