/*
 * Answers what the icon and the popup ask about the attendance event: whether it runs, whether a
 * gift is due and how many the player has had. The event comes from EventController and the
 * player's record from ServerModel, so no state is kept here. UpdateData asks the server for the
 * record that IsShowUI and IsNeedReward read.
 */
#include "events/week/EventAttendHelper.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/time/ServerTime.h"
#include "framework/ui/popups/ScreenCover.h"
#include "server/api/Server.h"
#include "server/api/calls/Surely.h"
#include "server/model/Asking.h"
#include "server/model/ServerModel.h"
#include "server/records/events/OSevenAttend.h"

namespace game::EventAttendHelper
{
using QelExtensionMethod::IsNullOrEmpty;
using QelExtensionMethod::ToInt;
using QelExtensionMethod::ToLong;

EventController::Row GetEnableEventData()
{
    return EventController::Running(EVENT_ID);
}

bool IsEnabledByEventAttend()
{
    return GetEnableEventData() != nullptr;
}

bool IsPlaying()
{
    return EventController::IsPlaying(EVENT_ID);
}

bool IsShowUI()
{
    const auto event = GetEnableEventData();
    return event && event->GetLeftTime().ticks > 0 && ServerModel::Instance().o_seven_attend();
}

// These days begin at midnight in UTC.
Due IsNeedReward()
{
    const auto attendance = ServerModel::Instance().o_seven_attend();
    if (!attendance)
        return {};
    // With both fields empty, no gift has been taken yet: the first is due while the event plays,
    // and day stays 0.
    if (IsNullOrEmpty(attendance->last_reward_level()) && IsNullOrEmpty(attendance->last_rewarded()))
        return {.isDue = IsPlaying()};
    const int day = ToInt(attendance->last_reward_level());
    const auto last = ServerTime::FromUnixSeconds(static_cast<double>(ToLong(attendance->last_rewarded())));
    // Dates are compared, not spans of 24 hours: after a gift at 23:50 UTC, the next is due ten
    // minutes later.
    const bool isOtherDay = last.Utc().Date() != ServerTime::Now().Utc().Date();
    // After the seventh gift nothing is due any more. The day is given even when no gift is due,
    // because the popup marks the rewarded cells by it.
    return {.isDue = IsPlaying() && isOtherDay && day < EndDay, .day = day};
}

EventPeriod::Dates GetEventDate()
{
    const auto event = GetEnableEventData();
    return event ? EventPeriod::Dates{event->strStart(), event->strEnd()} : EventPeriod::Dates();
}

void UpdateData(const request::Callback& callback)
{
    Ask(
        {{EServerModelUpdateEventKey::o_seven_attend}, GetEventDate().start},
        [](const auto& answered) { Server::Instance().aopen(answered, std::to_string(EVENT_ID)); }, callback);
}

void TestEventAttend()
{
    constexpr int64_t DAY = 24 * 60 * 60;
    const auto attendance = ServerModel::Instance().o_seven_attend();
    const int64_t last = attendance ? ToLong(attendance->last_rewarded()) : 0;
    // The callback owns the cover and lifts it whether the call succeeded or not.
    const auto answered = [cover = ScreenCover(ScreenCover::DIMMED)](bool) mutable { cover.Lift(); };
    // A gift taken today then carries yesterday's date, so once the record is updated,
    // IsNeedReward sees another day.
    Server::Instance().aopen_update(
        request::Surely(answered), EVENT_ID,
        platform::JsonNode::Object().Set("last_rewarded", std::to_string(last - DAY)));
}
}
