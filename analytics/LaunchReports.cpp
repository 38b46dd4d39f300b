// From the start of the program to the lobby.
#include "analytics/CachedInfo.h"
#include "analytics/FacadeState.h"
#include "analytics/events/AppsFlyerHelper.h"
#include "analytics/events/Brisvel4Analytics.h"
#include "analytics/ports/AttributionKitPort.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/Format.h"
#include "platform/data/Preferences.h"
#include "platform/device/Log.h"
#include "server/api/Server.h"
#include "server/model/ServerModel.h"
#include "server/records/identity/UserInfo.h"

namespace game::AnalyticsHelper
{
using AppsFlyerHelper::EEventKey;
using AppsFlyerHelper::SendEventToServer;
using platform::DateTime;
using platform::Log;
using platform::Preferences;

namespace
{
constexpr std::string_view FIRST_OPEN_KEY = "Daily_First_Open";

// Counted from 0, so 1 January gives 0 and 1 February gives 31.
int DayOfYear(DateTime date)
{
    return (date - DateTime(date.Year(), 1, 1)).Days();
}

// The years are not compared.
bool IsFirstRunOn(DateTime today)
{
    const std::string stored = Preferences::Current().Text(FIRST_OPEN_KEY);
    if (stored.empty())
        return true;
    if (const auto last = DateTime::Parse(stored))
        return DayOfYear(*last) != DayOfYear(today);
    Log::Error("Daily_First_Open의 저장값이 `" + stored + "`으로 유효하지 않습니다.");
    // An unreadable date is deleted and the run counts as the first of the day; SendAppLaunch then
    // stores a readable one.
    Preferences::Current().Delete(FIRST_OPEN_KEY);
    return true;
}

// The flag on the server says that it was reported.
void SendRetention(EEventKey event, std::string_view flag)
{
    // Any text in the flag means that the event was reported before, so each retention event is
    // held back once its flag is known.
    if (!QelExtensionMethod::IsNullOrEmpty(ServerModel::Instance().GetUserFlag(flag)))
        return;
    SendEventToServer(event);
    // The flag waits in the stat queue and reaches the server with a flush, while the event above
    // is sent directly. The check above only asks whether the flag is empty, so the exact text
    // does not matter to it.
    AddBatchCall(Server::Instance().userflag_update({}, flag, "chekced", true));
}

// Login steps and invitations share the one event SNS_Invite and differ only in the description.
void SendSnsStep(const std::string& step)
{
    SendEventToServer(EEventKey::SNS_Invite, {{"af_description", step}});
}
}

void Initialize()
{
    AppsFlyerHelper::Initialize(QelBuildSettings::IsDev());
    // The id may arrive after Initialize has returned, and ADID() gives an empty text until then.
    // The answer's id is stored even if it comes with an error.
    AttributionKitPort::Current().RequestAdvertisingId(
        [](const AttributionKitPort::AdvertisingId& answer)
        {
            State::Current().adid = answer.id;
            Log::Info(platform::Format("[AnalyticsHelper] advertisingId={0}, enabled={1},  error={2}",
                                       answer.id, answer.isTrackingEnabled, answer.error));
        });
    // Set without regard to whether the advertising id has come.
    State::Current().isInitialized = true;
    Log::Info("[AnalyticsHelper] Initialized!");
}

bool IsInitialized()
{
    return State::Current().isInitialized;
}

bool IsFirstRunToday()
{
    return State::Current().isFirstRunToday;
}

const std::string& ADID()
{
    return State::Current().adid;
}

void SendAppLaunch()
{
    const std::string created = ServerModel::Instance().user_info()->created();
    // Without a creation date nothing is reported, and neither the first-run flag nor the stored
    // date changes, so a later call can still count as the day's first.
    if (QelExtensionMethod::IsNullOrEmpty(created))
        return Log::Error("이벤트 전송에 필요한 필수 모델이 없습니다: user_info, user_info.created");

    const ServerTime now = ServerTime::Now();
    const DateTime today = now.Calendar();
    // Kept in State because the date is overwritten below; comparing again after that would say
    // that this is not the first run.
    State::Current().isFirstRunToday = IsFirstRunOn(today);
    if (IsFirstRunToday())
    {
        Friends_Count();
        Preferences::Current().Set(FIRST_OPEN_KEY, today.ToText("yyyy-MM-dd"));
        SendEventToServer(EEventKey::Daily_First_Open);
        Brisvel4Analytics::SendAppInitialized();
    }
    // Queued at every launch, not just the first of the day. The id may still be empty.
    QueueStat("adid", {{"adid", ADID()}});

    // A creation date that cannot be parsed is replaced by now, which gives 0 days and so no
    // retention event.
    const double days = (now - ServerTime::ParseUtc(created).value_or(now)).TotalDays();
    // These are lower bounds, not exact days. A player who first returns after 8 days, with
    // neither flag set, gets both events in this one launch.
    if (days >= 1)
        SendRetention(EEventKey::Day_1_Retention, "D1_RETENTION");
    if (days >= 7)
        SendRetention(EEventKey::Day_7_Retention, "D7_RETENTION");
}

void SNSLoginTry()
{
    SendSnsStep("Plumo_Login_Try");
}

void SNSLoginComplete()
{
    SendSnsStep("Plumo_Login_Complete");
}

void SendInvitingMessage(std::string_view friendId)
{
    SendSnsStep("Plumo_Invite");
    QueueStat("plumo/invite");
}

void SendGameServerLogin()
{
    // Stores the account values at login, so that CachedInfo can fall back on them while the model
    // is empty in a later run.
    CachedInfo::Save();
    Brisvel4Analytics::SendGameServerLogin();
    QelYADAnalytics::SendLogin(ServerModel::Instance().user_info()->id());
}

void SendDownloadStart()
{
    // The start of the download, like that of the intro, is an attribution event and a funnel
    // step; the ends are attribution events only.
    SendEventToServer(EEventKey::Download_Start);
    InitFunnel("loading");
}

void SendDownloadEnd()
{
    SendEventToServer(EEventKey::Download_End);
}

void SendIntroStart()
{
    SendEventToServer(EEventKey::Intro_Start);
    InitFunnel("opening");
}

void SendIntroEnd()
{
    SendEventToServer(EEventKey::Intro_End);
}

void SendLobbyOpened()
{
    Brisvel4Analytics::SendLobbyOpened();
}
}
