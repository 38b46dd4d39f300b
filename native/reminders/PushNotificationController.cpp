/*
 * Plans the reminders that the phone shows while the player is away. The first OnEnterLobby notes
 * when the next gifts open and switches the rest on; from then on OnLeaveFocus plans all reminders
 * anew, and OnEnterFocus cancels them. Each reminder is worked out as seconds from now and goes
 * through AddIfAhead or AddOutsideQuietHours to AddLocalPush, which may still drop it. Gift times
 * are kept in server time, while the hours of day and night are those of the phone's clock, so the
 * two must not be mixed.
 */
#include "native/reminders/PushNotificationController.h"

#include "account/AccountManager.h"
#include "account/profile/PlayersOwn.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "native/MorvelantNativeExtension.h"
#include "native/reminders/AttendancePort.h"
#include "native/reminders/MarketPort.h"
#include "platform/time/PhoneTime.h"
#include "server/model/ServerModel.h"
#include "server/model/time/HeartSimulator.h"
#include "server/model/time/TimeSimulator.h"
#include "server/records/player/EUserFlag.h"
#include "server/records/player/UserData.h"
#include "server/statics/Statics.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"

namespace game
{
using enum PushNotificationController::NOTI_ID;
using platform::DateTime;
using platform::PhoneTime;
using platform::TimeSpan;
using ProjectExtensions::Locale;
using QelExtensionMethod::IsNullOrEmpty;
using ServerStatics::Systems;

namespace
{
constexpr int NOTI_TYPE = 4;
constexpr const char* TITLE_NOTI_COLOR_AOS = "#000000";
constexpr const char* SUB_NOTI_COLOR_AOS = "#154076";

// Four hours, used if the table has no heart_request_timer.
constexpr int DEFAULT_HEART_REQUEST_SECONDS = 14400;
constexpr int ATTEND_HOUR = 8;
constexpr int FAM_ATTEND_HOUR = 12;
// RemindToComeBack counts up from LOCAL_NOTI_LOGIN_24, so that many values must follow one another
// in NOTI_ID.
constexpr int COMEBACK_COUNT = 7;
constexpr int SECONDS_AFTER_FULL_HEARTS = 10;
// The bounds of the night, counted from the start of today on his phone.
constexpr TimeSpan NIGHT_START{21 * TimeSpan::TICKS_PER_HOUR};
// That is 07:00:59 tomorrow, so the whole minute of 07:00 still belongs to the night.
constexpr TimeSpan NIGHT_END{(24 + 7) * TimeSpan::TICKS_PER_HOUR + 59 * TimeSpan::TICKS_PER_SECOND};

int WholeSeconds(double seconds)
{
    // Converting a double that doesn't fit into an int is undefined, hence the bounds. Fractions
    // are cut off: 0.9 becomes 0.
    return static_cast<int>(std::clamp<double>(seconds, INT32_MIN, INT32_MAX));
}

// Negative if that moment has passed.
int SecondsUntil(const DateTime& onPhone)
{
    return WholeSeconds((PhoneTime::FromCalendar(onPhone) - PhoneTime::Now()).TotalSeconds());
}

// Empty if the table has no such row, so that callers can tell a missing setting from a zero.
std::optional<int> SystemsNumber(std::string_view key)
{
    const auto row = Statics::Instance().systems.Find(key);
    return row ? std::optional(row->intValue()) : std::nullopt;
}

bool IsUnknown(const Setting<double>& time)
{
    return UserConfig::Instance().GetKey(time) <= 0;
}
}

PushNotificationController::PushNotificationController()
{
    for (const NOTI_ID id : platform::EnumValues<NOTI_ID>())
    {
        const std::string name(platform::EnumName(id));
        // The text keys follow from the enum's names, as in LOCAL_NOTI_HEART_FULL_TITLE, so
        // renaming a value needs new keys in the texts. Values below this one get no entry and
        // must not be passed to the methods that look one up.
        if (id >= LOCAL_NOTI_HEART_FULL)
            _notiLocale[id] = {name + "_TITLE", name + "_MSG", name + "_MSG_IOS"};
    }
}

void PushNotificationController::OpensTomorrow(const Setting<double>& time)
{
    UserConfig::Instance().SetKey(time, ServerTime::Now().Midnight(1).CalendarStamp());
}

void PushNotificationController::OnEnterLobby()
{
    // Only the first visit gets past this line. It also sets the flag without which both focus
    // methods do nothing.
    if (std::exchange(_activated, true))
        return;
    const bool hasNeverAttended =
        IsNullOrEmpty(ServerModel::Instance().GetUserFlag(EUserFlag::USER_SHOW_FIRST_ATTEND));
    // Someone who has never attended gets a new time even if one is stored. For others only an
    // unknown time is filled in, and not while today's gift still waits.
    if (hasNeverAttended || (IsUnknown(ATTEND_TIME) && !AttendancePort::Current().isAttendable()))
        OpensTomorrow(ATTEND_TIME);
    if (PlayerHasGuild() && IsUnknown(FAM_ATTEND_TIME))
        OpensTomorrow(FAM_ATTEND_TIME);
}

void PushNotificationController::OnEnterFocus(float)
{
    // The player is back, so the planned reminders are out of date. OnLeaveFocus makes new ones
    // from the state at that time.
    if (_activated)
        MorvelantNativeExtension::Instance().CancelLocalNotificationAll({});
}

void PushNotificationController::OnLeaveFocus()
{
    if (!_activated || !IsAllowed())
        return;
    if (PlayerHasGuild())
        RemindOfHeartRequest();
    RemindOfAttendance(LOCAL_NOTI_ATTEND, ATTEND_TIME, ATTEND_HOUR);
    if (PlayerHasGuild())
        RemindOfAttendance(LOCAL_NOTI_FAM_ATTEND, FAM_ATTEND_TIME, FAM_ATTEND_HOUR);
    // False comes only from a faulty list of switches, and then the reminder of full hearts is
    // left out, too.
    if (RemindToComeBack())
        RemindOfFullHearts();
}

bool PushNotificationController::IsAllowed()
{
    const auto user = ServerModel::Instance().user_data();
    return user->DirtyFlag() && !user->IsPushDisabled(); // Nobody is reminded before he is known.
}

void PushNotificationController::RemindOfHeartRequest() const
{
    const std::string lastRequest = ServerModel::Instance().GetUserFlag(EUserFlag::LAST_HEART_SEND);
    if (IsNullOrEmpty(lastRequest))
        return;
    // The flag holds the time of the last request as text, in Unix milliseconds.
    const auto asked =
        ServerTime::FromUnixMilliseconds(static_cast<double>(QelExtensionMethod::ToLong(lastRequest)));
    const TimeSpan wait =
        TimeSpan::FromSeconds(Systems::GetValue("heart_request_timer", DEFAULT_HEART_REQUEST_SECONDS));
    // Asked at 10:00 with a wait of four hours, this gives 10800 seconds at 11:00. From 14:00 on
    // it is zero or less, and AddIfAhead makes no reminder.
    AddIfAhead(LOCAL_NOTI_HEART_REQUEST, WholeSeconds((asked + wait - ServerTime::Now()).TotalSeconds()));
}

// Reminds him at that hour on his phone, as soon as it is open.
void PushNotificationController::RemindOfAttendance(NOTI_ID id, const Setting<double>& time, int hour) const
{
    const auto opens = ServerTime::FromCalendarStamp(UserConfig::Instance().GetKey(time));
    // Only the time left is taken from the server's clock and added to the phone's, so a phone set
    // wrong still gets the right wait.
    const DateTime open = (PhoneTime::Now() + (opens - ServerTime::Now())).Calendar();
    const DateTime due = open.Date() + TimeSpan::FromHours(hour);
    // In some zones it opens at that very hour, and the two clocks differ a little.
    const bool isTooEarly = due + TimeSpan::FromMinutes(1) < open;
    // For hour 8, a gift that opens at 01:00 is announced at 08:00 that day. One that opens at
    // 10:00 would be announced too early, so it moves to 08:00 the next day.
    AddIfAhead(id, SecondsUntil(isTooEarly ? due + TimeSpan::FromDays(1) : due));
}

bool PushNotificationController::RemindToComeBack() const
{
    const auto minutes = SystemsNumber(ESystem::COMEBACK_PUSH_INTERVAL_MIN);
    // These reminders are for guests who aren't registered. The others get true without any being
    // planned, so that the caller goes on to the full hearts.
    if (!minutes || ServerModel::Instance().registered() || !AccountManager::Instance().IsGuest())
        return true;

    const std::string mask = Systems::GetValue(ESystem::COMEBACK_PUSH_ENABLE);
    const auto switches = StringHelper::Split(mask, ':');
    // An empty mask switches all of them on. Any other must have exactly seven parts, which also
    // keeps switches[i] below in range; "1:0:1:1:1:1:1" leaves out the second.
    if (!IsNullOrEmpty(mask) && switches.size() != COMEBACK_COUNT)
    {
        platform::Log::Error("comeback_push_enable 개수와 정의값 개수가 다릅니다!!");
        return false;
    }
    for (int i = 0; i < COMEBACK_COUNT; ++i)
    {
        const auto id = static_cast<NOTI_ID>(static_cast<int>(LOCAL_NOTI_LOGIN_24) + i);
        // With an interval of 1440 minutes the first comes after 86400 seconds and the seventh
        // after 604800. The factor 60.0 makes the product a double, so a large interval can't
        // overflow before WholeSeconds limits it. An interval of zero plans none.
        if (*minutes > 0 && (IsNullOrEmpty(mask) || switches[i] != "0"))
            AddOutsideQuietHours(id, WholeSeconds(*minutes * 60.0 * (i + 1)));
    }
    return true;
}

void PushNotificationController::RemindOfFullHearts() const
{
    const double remaining = ServerModel::Instance().heartSimulator().GetRemainTimeUntilMax();
    // With less than a second left the hearts count as full, and there is nothing to announce. The
    // extra seconds put the reminder after that moment.
    if (remaining >= 1)
        AddOutsideQuietHours(LOCAL_NOTI_HEART_FULL, WholeSeconds(remaining + SECONDS_AFTER_FULL_HEARTS));
}

void PushNotificationController::AddIfAhead(NOTI_ID id, int seconds) const
{
    const LocaleKeys& keys = _notiLocale.at(id);
    // Zero or less means that the moment has passed.
    if (seconds > 0)
        AddLocalPush(id, seconds, Locale(keys.title), Locale(keys.message));
}

void PushNotificationController::AddOutsideQuietHours(NOTI_ID id, int seconds) const
{
    const LocaleKeys& keys = _notiLocale.at(id);
    const bool isIos = MarketPort::Current().marketId() == "ios";
    // CheckTime only moves the reminder; CheckPolicy in AddLocalPush judges the new time and can
    // still drop it.
    AddLocalPush(id, CheckTime(seconds), Locale(keys.title), Locale(isIos ? keys.messageIos : keys.message));
}

void PushNotificationController::AddLocalPush(NOTI_ID id, int seconds, const std::string& title,
                                              const std::string& message)
{
    // Development builds skip the night check, so reminders can be tried at any hour.
    if (!QelBuildSettings::IsDev() && !CheckPolicy(seconds))
        return;
    // Named fields must stand in the order in which LocalNotification declares them. The counter
    // isn't given and keeps its default.
    const LocalNotification notification{.alarm_id = static_cast<int>(id),
                                         .time = seconds,
                                         .title = title,
                                         .message = message,
                                         .type = NOTI_TYPE,
                                         .bg_image_name = "notif_background",
                                         .title_color = TITLE_NOTI_COLOR_AOS,
                                         .msg_color = SUB_NOTI_COLOR_AOS,
                                         .title_size = 50,
                                         .msg_size = 30};
    MorvelantNativeExtension::Instance().AddLocalNotification({}, notification);
}

int PushNotificationController::CheckTime(int seconds)
{
    const auto start = SystemsNumber(ESystem::NOT_ALLOW_PUSH_SEND_START);
    const auto end = SystemsNumber(ESystem::NOT_ALLOW_PUSH_SEND_END);
    // Without both bounds there are no quiet hours to keep.
    if (!start || !end || QelBuildSettings::IsDev())
        return seconds;
    // The table tells in UTC's hours when it is night where the server stands. His own night has the same
    // hours on his phone.
    const TimeSpan zone = TimeSpan::FromHours(ServerModel::Instance().timeSimulator().GMT());
    // Shifts the phone's time so that its hour can be compared with the table's. With GMT() at 9,
    // start 12 and end 22, a reminder due at 23:00 on the phone counts as 14:00 and is inside.
    const DateTime due = (PhoneTime::Now() + TimeSpan::FromSeconds(seconds)).Calendar() - zone;
    // The end is exclusive, and the start must be the smaller number, as both are compared within
    // one day.
    if (due.Hour() < *start || due.Hour() >= *end)
        return seconds;
    // Adds the shift again to get back to the phone's time. In the example, 22:00 plus nine hours
    // is 07:00 the next morning.
    return SecondsUntil(due.Date() + TimeSpan::FromHours(*end) + zone);
}

bool PushNotificationController::CheckPolicy(int seconds)
{
    const PhoneTime now = PhoneTime::Now();
    // Counted from today's midnight, so it can pass 24 hours. At 20:00, a reminder in two hours is
    // at 22 hours and is refused; at 22:00, one in ten hours is at 32 hours, past the end of the
    // night, and is allowed.
    const TimeSpan due = (now + TimeSpan::FromSeconds(seconds)).Calendar() - now.Calendar().Date();
    return due < NIGHT_START || due > NIGHT_END;
}
}
