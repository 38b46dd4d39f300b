/*
 * Collects an event's allowed parameters, queues it on SendLog and passes the queue to the event
 * kit once Firebase is available. The queue is shared by all events and lives in memory only, so
 * those still waiting when the app ends are lost. Nothing but a SendLog empties it. The standard
 * events further down skip both the parameter filter and the queue and go straight to the kit.
 */
#include "analytics/events/QelYADAnalytics.h"

#include "analytics/ports/EventKitPort.h"
#include "native/push/MorvelantFcmExtension.h"
#include "platform/data/Format.h"
#include "platform/data/Preferences.h"
#include "platform/device/Log.h"
#include "platform/scene/Global.h"
#include "platform/time/Task.h"

namespace game
{
using platform::Format;

namespace
{
struct EventData
{
    QelYADAnalytics::EventName name;
    EventFields parameters;
};

platform::Global<std::vector<EventData>> eventDatas; // Those that wait for the kit, each with its player.

void Note(std::string_view function, std::string_view text)
{
    QelYADAnalytics::Log(Format("<color=#ffff00>[QelYADAnalytics::{0}] {1}</color>", function, text));
}

// Events come several at a time, in frames that are busy enough: the next frame writes once for all.
platform::Task<> SaveCounters()
{
    co_await platform::NextFrame();
    platform::Preferences::Current().Save();
}

void SendStandard(std::string_view name, const EventFields& parameters)
{
    // Noted before the check, so the log also shows events that are lost because the kit isn't
    // ready.
    Note("SendStandard", name);
    if (QelYADAnalytics::IsInitializedFirebaseAnalytics())
        EventKitPort::Current().LogEvent(name, parameters);
}
}

QelYADAnalytics::QelYADAnalytics(EventName eventName) : _eventName(eventName)
{
    Note("Create", Format("{0} is created.", eventName));
}

void QelYADAnalytics::SetEnableParameters(std::span<const ParamsName> names)
{
    _enableParams.insert(names.begin(), names.end());
}

void QelYADAnalytics::SetParameter(ParamsName name, std::string_view value)
{
    Note("SetParam", Format("{0}: {1}", name, value));
    // An empty set lets every name through. With just uid and lv enabled, a price is noted as
    // unusable and dropped, so names have to be enabled before their values are set.
    if (_enableParams.empty() || _enableParams.contains(name))
        SetParameter(name, Parameter(platform::EnumName(name), value));
    else
        Note("SetParam", Format("{0} is unusable.", name));
}

void QelYADAnalytics::SendLog() const
{
    Note("SendLog", Format("{0} is began.", _eventName));
    // Comes before the checks below, so preferences written while the event was filled are saved
    // even if the event itself isn't queued.
    SaveCounters();
    // The queue gets a copy of the parameters, so the event may change or go away while its copy
    // waits.
    if (_params.Contains(ParamsName::uid))
    {
        EventFields parameters;
        for (const auto& [name, parameter] : _params)
            parameters.push_back(parameter);
        eventDatas->push_back({_eventName, std::move(parameters)});
    }
    // An event without uid still gets this far and can send off the ones that wait.
    if (!IsInitializedFirebaseAnalytics())
        return Note("SendLog", "QelYADAnalytics is not initialized.");

    // Takes the whole queue before sending, so that nothing leaves twice. If three events were
    // waiting, a fourth that finds the kit ready sends all four, oldest first.
    for (const EventData& event : std::exchange(*eventDatas, {}))
    {
        EventKitPort::Current().LogEvent(platform::EnumName(event.name), event.parameters);
        Note("SendLog", Format("{0} is success.", event.name));
    }
}

bool QelYADAnalytics::IsInitializedFirebaseAnalytics()
{
    return MorvelantFcmExtension::Instance().firebaseStatus == EFirebaseAvaiable::AVAIABLE;
}

bool& QelYADAnalytics::LogEnable()
{
    static platform::Global<bool> enabled;
    return *enabled;
}

void QelYADAnalytics::Log(std::string_view text)
{
    if (LogEnable())
        platform::Log::Info(text);
}

// Event names and parameter keys are fixed text here and below: spelled otherwise, Firebase
// Analytics would take them for custom ones.
void QelYADAnalytics::SendJoinGroup(Text groupId)
{
    SendStandard("join_group", {{"group_id", groupId}});
}

void QelYADAnalytics::SendLogin(Text method)
{
    SendStandard("login", {{"method", method}});
}

void QelYADAnalytics::SendPresentOffer(Text itemId, Text itemName, Text itemCategory)
{
    SendStandard("present_offer",
                 {{"item_id", itemId}, {"item_name", itemName}, {"item_category", itemCategory}});
}

void QelYADAnalytics::SendSearch(Text searchTerm)
{
    SendStandard("search", {{"search_term", searchTerm}});
}

void QelYADAnalytics::SendSelectContent(Text contentType, Text itemId)
{
    SendStandard("select_content", {{"content_type", contentType}, {"item_id", itemId}});
}

void QelYADAnalytics::SendShare(Text contentType, Text itemId)
{
    SendStandard("share", {{"content_type", contentType}, {"item_id", itemId}});
}

void QelYADAnalytics::SendSignUp(Text method)
{
    SendStandard("sign_up", {{"method", method}});
}

// The value travels as text, so the caller formats the amount.
void QelYADAnalytics::SendEarnVirtualCurrency(Text itemName, Text currencyName, Text value)
{
    SendStandard("earn_virtual_currency",
                 {{"item_name", itemName}, {"virtual_currency_name", currencyName}, {"value", value}});
}

void QelYADAnalytics::SendSpendVirtualCurrency(Text itemName, Text currencyName, Text value)
{
    SendStandard("spend_virtual_currency",
                 {{"item_name", itemName}, {"virtual_currency_name", currencyName}, {"value", value}});
}

void QelYADAnalytics::SendTutorialBegin()
{
    SendStandard("tutorial_begin", {});
}

void QelYADAnalytics::SendTutorialComplete()
{
    SendStandard("tutorial_complete", {});
}

void QelYADAnalytics::SendLevelUp(Text character, Text level)
{
    SendStandard("level_up", {{"character", character}, {"level", level}});
}

void QelYADAnalytics::SendPostScore(Text character, Text level, Text score)
{
    SendStandard("post_score", {{"character", character}, {"level", level}, {"score", score}});
}

// An empty id is sent as it is: none of the standard events checks its texts.
void QelYADAnalytics::SendUnlockAchievement(Text achievementId)
{
    SendStandard("unlock_achievement", {{"achievement_id", achievementId}});
}
}
