#pragma once

#include "lobby/scene/MissingAnswers.h"
#include "platform/time/Routine.h"
#include "shell/features/RetryPause.h"

#include <functional>
#include <memory>
#include <string>

namespace game
{
class LobbyScene;

// Fetches what the lobby shows. That belongs to a period, as EventController tells it: so it is fetched at
// each arrival, and again when another period begins before the player's eyes, or when he has been away.
// Until it has come, or failed, nothing is announced. So no feature watches the clock, and none greets him
// before its data.
//
// Any answer may be lost, and something may begin to be missing at any time. Then it is asked for again, as
// MissingAnswers tells, for as long as the player looks at a page. What he has paid for comes anywhere.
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

    // ---- Whether the player can be shown his next stage, before he pays for it
    bool IsStageKnown() const;
    Routine Co_AwaitStage();

private:
    void Start(float pause);
    Routine Co_Run(float pause);
    Routine Co_AwaitPage();
    Routine Co_Rest(std::function<bool()> isOver);
    Routine Co_Fetch();
    Routine Co_FetchTables();
    bool AreTablesDue() const;
    void RetryMissing(bool isAtPage);
    Routine Co_Retry(bool isAtPage);
    Routine Co_Show();

    LobbyScene& _lobby;
    platform::RoutineHandle _run;
    platform::RoutineHandle _retry;
    MissingAnswers _missing;
    RetryPause _tablesPause;
    std::weak_ptr<bool> _stageAwaited; // There is one while the player waits for it behind a cover.
    bool _hasCome = false;             // All answers, be they good or bad.
    std::string _period;               // The data belong to it.
    bool _wasAway = false;
    bool _isResting = false; // It waits for him to look at a page.
};
}
