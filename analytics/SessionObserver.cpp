#include "analytics/SessionObserver.h"

#include "platform/data/DateTime.h"
#include "platform/data/Preferences.h"
#include "platform/scene/Global.h"
#include "platform/time/Wait.h"
#include "server/api/Server.h"

namespace game
{
using platform::DateTime;
using platform::Preferences;

namespace
{
constexpr float TICK_SECONDS = 1;
constexpr double PLAYING_BELOW = 10; // seconds between two ticks
constexpr double AWAY_ABOVE = 180;
}

void SessionObserver::Init()
{
    static platform::Global<platform::Ref<SessionObserver>> singleton;
    platform::Ref<SessionObserver>& observer = *singleton;
    if (!observer)
    {
        platform::Object& object = platform::Object::Create("SessionObserver");
        object.KeepOnSceneLoad();
        observer = &object.Add<SessionObserver>();
        observer->StartRoutine(observer->Co_Counter());
    }
    observer->SendSessionTime(Preferences::Current().Int(PLAYER_PREF_KEY));
}

// No frames come while the game is away: the first tick afterwards measures the whole absence.
platform::Routine SessionObserver::Co_Counter()
{
    DateTime previous = DateTime::Now();
    while (true)
    {
        co_await platform::Seconds(TICK_SECONDS);
        const DateTime now = DateTime::Now();
        CheckSessionTime((now - std::exchange(previous, now)).TotalSeconds());
    }
}

void SessionObserver::CheckSessionTime(double elapsed)
{
    if (elapsed > AWAY_ABOVE)
        SendSessionTime(_sessionTime);
    else if (elapsed > 0 && elapsed < PLAYING_BELOW)
        _sessionTime += elapsed;
    Preferences::Current().Set(PLAYER_PREF_KEY, static_cast<int>(_sessionTime));
}

void SessionObserver::SendSessionTime(double seconds)
{
    if (seconds <= 0)
        return;
    platform::JsonNode variables;
    variables.Set("time", std::to_string(static_cast<int>(seconds)));
    Server::Instance().logs_stats({}, "session", variables, false);
    _sessionTime = 0;
    Preferences::Current().Set(PLAYER_PREF_KEY, 0);
}
}
