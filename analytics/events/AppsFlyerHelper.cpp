/*
 * Sends named attribution events to the kit and holds back those marked as daily once they have
 * gone out that day. Nothing leaves until Initialize has made the QelAppsFlyerConfiguration. The
 * set of daily names lives in memory, while the date of the last sending is kept in Preferences
 * and so outlasts a run.
 */
#include "analytics/events/AppsFlyerHelper.h"

#include "analytics/events/QelAppsFlyerConfiguration.h"
#include "analytics/ports/AttributionKitPort.h"
#include "platform/data/Preferences.h"
#include "platform/device/Log.h"
#include "platform/scene/Global.h"
#include "platform/time/PhoneTime.h"

#include <set>

namespace game::AppsFlyerHelper
{
using platform::DateTime;

namespace
{
struct State
{
    std::set<std::string> dailyEventKeys;
    bool isTestMode = false;
};
platform::Global<State> state;
}

void Initialize(bool isTestMode)
{
    state->isTestMode = isTestMode;
    // The test mode changes with each call, but the rest runs only while there is no
    // configuration.
    if (QelAppsFlyerConfiguration::singleton())
        return;
    SetDailyEvent(EEventKey::Daily_First_Open);
    QelAppsFlyerConfiguration::CreateObject();
    DebugLog("[Initialize] Initialized!");
}

void SendEventToServer(EEventKey key, const EventFields& fields)
{
    SendEventToServer(std::string(platform::EnumName(key)), fields);
}

void SendEventToServer(const std::string& name, const EventFields& fields)
{
    // Asked before IsSendableDate, which would otherwise use up the day for an event that is
    // dropped.
    if (!QelAppsFlyerConfiguration::singleton())
        return DebugLog("[SendEventToServer] QelAppsFlyerConfiguration.singleton is null.");
    if (!IsSendableDate(name))
        return DebugLog("[SendEventToServer] " + name + " is already sent today.");
    AttributionKitPort::Current().TrackEvent(name, fields);
    DebugLog("[SendEventToServer] " + name + " sended to server.");
}

void SetDailyEvent(const std::string& name)
{
    state->dailyEventKeys.insert(name);
}

void SetDailyEvent(EEventKey key)
{
    SetDailyEvent(std::string(platform::EnumName(key)));
}

void ClearDailyEventKeys()
{
    state->dailyEventKeys.clear();
}

bool IsSendableDate(const std::string& name)
{
    if (!state->dailyEventKeys.contains(name))
        return true;
    platform::Preferences& preferences = platform::Preferences::Current();
    const std::string key = "APPS_FLYER_DAILY_CHECKER_" + name;
    const DateTime now = platform::PhoneTime::Now().Calendar();
    // Dates are compared, not hours: sent at 23:50, an event may leave again at 00:10. Text that
    // doesn't parse counts as never sent.
    if (const auto last = DateTime::Parse(preferences.Text(key)); last && last->Date() == now.Date())
        return false;
    preferences.Set(key, now.ToText());
    return true;
}

void DebugLog(const std::string& text)
{
    if (state->isTestMode)
        platform::Log::Info("[AppsFlyerHelper] " + text);
}
}
