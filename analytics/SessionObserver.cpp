/*
 * Adds up the seconds of play from the gaps between one-second ticks and reports the total as a
 * "session" stat. Init picks the storage key of the signed-in player and sends what is stored
 * there; Co_Counter then feeds each gap to CheckSessionTime, which stores the growing total.
 * SendSessionTime clears both the total and the stored copy once it has sent something.
 */
#include "analytics/SessionObserver.h"

#include "account/profile/PlayersOwn.h"
#include "framework/core/behaviours/Singletons.h"
#include "platform/data/Format.h"
#include "platform/data/Preferences.h"
#include "platform/time/RunningTime.h"
#include "platform/time/Wait.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"

namespace game
{
using platform::Preferences;
using platform::RunningTime;

namespace
{
constexpr float TICK_SECONDS = 1;
constexpr double PLAYING_BELOW = 10; // seconds between two ticks
constexpr double AWAY_ABOVE = 180;
}

void SessionObserver::Init()
{
    SessionObserver& observer = QelSingletonManager::Get<SessionObserver, platform::Lifespan::SESSION>();
    // An empty key marks the first login of this observer, so later logins change the key without
    // starting a second counter.
    if (observer._key.empty())
        observer.StartRoutine(observer.Co_Counter());
    observer._key = platform::Format("{0}_{1}", PLAYER_PREF_KEY, PlayersOwnId());
    observer.SendSessionTime(Preferences::Current().Int(observer._key));
}

// No frames come while the game is away: the first tick afterwards measures the whole absence.
platform::Routine SessionObserver::Co_Counter()
{
    RunningTime previous = RunningTime::Now();
    while (true)
    {
        co_await platform::Seconds(TICK_SECONDS);
        const RunningTime now = RunningTime::Now();
        CheckSessionTime((now - std::exchange(previous, now)).TotalSeconds());
    }
}

void SessionObserver::CheckSessionTime(double elapsed)
{
    // A gap of 12 seconds is neither added nor ends the session; one of 200 sends the total, and
    // the last line then stores 0.
    if (elapsed > AWAY_ABOVE)
        SendSessionTime(_sessionTime);
    else if (elapsed > 0 && elapsed < PLAYING_BELOW)
        _sessionTime += elapsed;
    Preferences::Current().Set(_key, static_cast<int>(_sessionTime));
}

void SessionObserver::SendSessionTime(double seconds)
{
    if (seconds <= 0)
        return;
    platform::JsonNode variables;
    variables.Set("time", std::to_string(static_cast<int>(seconds)));
    Server::Instance().logs_stats(request::Unseen(), "session", variables, false);
    _sessionTime = 0;
    Preferences::Current().Set(_key, 0);
}
}
