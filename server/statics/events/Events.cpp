/*
 * Works out from a row's date texts whether an event is running and how much time it has left.
 * Dated turns the weekday of a weekly event into a date of the current week, and the other methods
 * parse the result. isExpired compares it with the server's time and the player's stage. The
 * methods for the time left ask isExpired first, because an unreadable date would otherwise count
 * as 1970.
 */
#include "server/statics/events/Events.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "server/model/ServerModel.h"
#include "server/statics/Statics.h"

namespace game::ServerStatics
{
using platform::DateTime;
using platform::TimeSpan;

namespace
{
constexpr TimeSpan NO_TIME_LEFT{-1};
// Sunday comes first, so that an index here can be compared with DayOfWeek.
constexpr std::array<std::string_view, 7> WEEKDAYS = {"sunday",   "monday", "tuesday", "wednesday",
                                                      "thursday", "friday", "saturday"};

ServerTime DateOr1970(std::string_view text)
{
    return ServerTime::Parse(text).value_or(ServerTime::FromCalendar(DateTime::UNIX_EPOCH));
}

std::string Content(const std::string& text)
{
    return QelExtensionMethod::IsNullOrEmpty(text) ? "" : text;
}
}

bool Events::CheckAvailability(const Audience& client) const
{
    // Unlike a bundle, an event isn't limited by country.
    return client.HasVersion(min_ver, max_ver) && client.BuysIn(market);
}

bool Events::isExpired() const
{
    const auto first = ServerTime::Parse(strStart());
    const auto last = ServerTime::Parse(strUI_Out());
    const ServerTime now = ServerTime::Now();
    // Both ends belong to the event: at exactly the start or the ui_out time it still runs.
    return !first || !last || now < *first || *last < now ||
           ServerModel::Instance().currentStage() < min_stage;
}

RowList<Events> Events::GetEnabledEvents()
{
    return Statics::Instance().events.Where([](const Events& row)
                                            { return row.isEnabled() && !row.isExpired(); });
}

bool Events::hasRewards() const
{
    return !QelExtensionMethod::IsNullOrEmpty(item_ids);
}

std::string Events::GetTitle() const
{
    return Content(title);
}

std::string Events::GetMessage() const
{
    return Content(msg_name);
}

std::string Events::Dated(const std::string& text) const
{
    return event_type == "repeat" ? GetRTConverToET(text) : text;
}

std::string Events::GetRTConverToET(std::string_view weekdayAndTime)
{
    const auto parts = StringHelper::Split(weekdayAndTime, ' ');
    const auto weekday = std::ranges::find(WEEKDAYS, parts.front());
    // The comparison is exact, so "Monday" with a capital gives an empty date, and the event then
    // counts as expired.
    if (parts.size() != 2 || weekday == WEEKDAYS.end())
        return {};
    const ServerTime now = ServerTime::Now(); // Stops at the calendar's ends.
    // On a Wednesday, "monday" gives 1 - 3 = -2 days and "saturday" 6 - 3 = 3, so the date can lie
    // before or after today but stays in this week.
    const auto days = static_cast<double>(weekday - WEEKDAYS.begin() - now.Calendar().DayOfWeek());
    const DateTime day = (now + TimeSpan::FromDays(days)).Calendar();
    return StringHelper::Format("{0}-{1}-{2} {3}", day.Year(), day.Month(), day.Day(), parts.back());
}

ServerTime Events::StartDateTime() const
{
    return DateOr1970(strStart());
}

ServerTime Events::EndDateTime() const
{
    return DateOr1970(strEnd());
}

int Events::GetSeasonNumber() const
{
    // An unreadable start gives 70110, from midnight on 1 January 1970. For a weekly event the
    // number changes with the week, as its start does.
    return QelExtensionMethod::ToInt(
        DateTime::Parse(strStart()).value_or(DateTime::UNIX_EPOCH).ToText("yyMdH"));
}

TimeSpan Events::GetLeftTime() const
{
    return isExpired() ? NO_TIME_LEFT : DateOr1970(strUI_Out()) - ServerTime::Now();
}

TimeSpan Events::GetLeftTimeByEndTime() const
{
    // Between end and ui_out the event isn't expired, yet the result is below zero: with an end at
    // 10:00 and ui_out at 12:00, it is minus one hour at 11:00.
    return isExpired() ? NO_TIME_LEFT : EndDateTime() - ServerTime::Now();
}

TimeSpan Events::GetSpentTime() const
{
    // For an expired event the count stops at ui_out instead of growing with the clock.
    return GetSpentTime(isExpired() ? DateOr1970(strUI_Out()) : ServerTime::Now());
}
}
