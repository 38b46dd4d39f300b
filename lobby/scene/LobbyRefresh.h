#pragma once

#include "platform/time/Routine.h"

#include <string>

namespace game
{
class LobbyScene;

// Fetches what the lobby shows. That belongs to a period, as EventController tells it: so it is fetched at
// each arrival, and again when another period begins before the player's eyes, or when he has been away.
// Until it has come, or failed, nothing is announced. So no feature watches the clock, and none greets him
// before its data.
class LobbyRefresh
{
public:
    using Routine = platform::Routine;

    explicit LobbyRefresh(LobbyScene& lobby) : _lobby(lobby) {}

    // Waits for it, but not for ever. What comes later is shown when it has come.
    Routine Co_Arrive();
    void OnNewSecond();
    void OnReturn(float secondsAway);
    void Stop(); // A game that has begun isn't exchanged any more.
    bool IsDone() const;

private:
    void Start(float pause);
    Routine Co_Run(float pause);
    Routine Co_AwaitPage();
    Routine Co_Fetch();
    Routine Co_FetchTables();
    Routine Co_RetryTables();
    Routine Co_CountClear(int stars);
    Routine Co_Show();

    LobbyScene& _lobby;
    platform::RoutineHandle _run;
    bool _hasCome = false; // All answers, be they good or bad.
    std::string _period;   // The data belong to it.
    bool _wasAway = false;
    double _nextTry = 0; // After tables that didn't come, in the game's running time.
};
}
