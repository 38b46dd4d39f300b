// Stages cleared in a row.
#include "server/statics/events/EEventID.h"
#include "standin/server/books/Calendar.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Records.h"

namespace standin
{
namespace
{
using enum game::EServerMethod;

// Once the event is over, the streak stays as it was. A game that has begun before the next is that one's
// first.
Player::Streak& CurrentStreak(Call& call)
{
    Player::Streak& streak = call.Me().streak;
    const auto event = Calendar::Find(call.tables, call.now, game::EEventID::WINNING_STREAK);
    if (event && streak.season != event->GetSeasonNumber())
        streak = {.season = event->GetSeasonNumber(), .isPlaying = streak.isPlaying};
    return streak;
}

void ShowStreak(Call& call)
{
    const Player::Streak& streak = CurrentStreak(call);
    call.Answer("user_winning_streak",
                Record({{"win", streak.wins}, {"state", streak.isPlaying ? "1" : "0"}}));
}

void BeginGame(Call& call)
{
    CurrentStreak(call).isPlaying = true;
    ShowStreak(call);
}

void EndGame(Call& call)
{
    Player::Streak& streak = CurrentStreak(call);
    const bool isCleared = call.Number("result", 0, 1) == 1;
    if (std::exchange(streak.isPlaying, false))
        streak.wins = isCleared ? streak.wins + 1 : 0;
    ShowStreak(call);
}

const Handlers STREAK{
    {WINNINGSTREAK, ShowStreak}, {WINNINGSTREAK_READY, BeginGame}, {WINNINGSTREAK_COMPLETE, EndGame}};
}
}
