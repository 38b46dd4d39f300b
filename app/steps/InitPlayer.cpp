/*
 * Brings the device and the server into line once the player is logged in: texts, controllers,
 * push messages, profile, session and reports. A request that fails is mostly passed over and
 * tried again at a later start, with the local cache noting what the server has accepted. The
 * start ends just where the controllers or the session manager can't be set up, or no server
 * object exists. Update_CoreGameData leaves in _hasProfile whether the profile has arrived, so it
 * must run before Update_UserProfile.
 */
#include "account/AccountManager.h"
#include "analytics/errors/LogCollector.h"
#include "app/session/yad/SessionManager.h"
#include "app/startup/Context.h"
#include "app/startup/OutsideRun.h"
#include "app/steps/ProcessMachine_Init.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/files/LocalCache.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/waits/Answer.h"
#include "native/push/IQelFcmBase.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "server/api/IQelServerBase.h"
#include "server/api/calls/Unseen.h"
#include "server/model/IQelServerModelBase.h"
#include "server/model/ServerModel.h"
#include "server/model/time/TimeSimulator.h"
#include "server/records/identity/IQelAppServerModel_UserInfo.h"
#include "server/records/identity/IQelAppServerModel_UserProfile.h"
#include "server/records/player/UserData.h"
#include "server/statics/locale/LocaleUrl.h"

namespace game
{
using platform::DateTime;
using platform::Format;
using platform::Log;
using platform::TimeSpan;
using Result = ProcessMachine_Init::Result;

namespace
{
// These keys name entries that outlast a run. Under a renamed key the default is read, and the
// server is told once more.
constexpr std::string_view PUSH_AGREE_SENT = "SAVED_PUSH_AGREE_TO_SERVER";
constexpr std::string_view PUSH_TOKEN = "CACHED_PUSH_TOKEN";
constexpr std::string_view PUSH_TOKEN_DATE = "CACHED_PUSH_TOKEN_DATE";
// The player whom the server reaches by it.
constexpr std::string_view PUSH_TOKEN_USER = "CACHED_PUSH_TOKEN_USER";
constexpr int PROFILE_INTERVAL_MINUTES = 5;

// An unchanged token is sent again when a day has passed.
bool IsTokenDue(const std::string& token, const std::string& userId, const DateTime& now)
{
    // A changed token or another player makes it due at once. With no date noted the epoch stands
    // in, which is far more than a day ago. Noted at 10:00, the same token is not yet due at 10:00
    // the next day, but a second later it is.
    const LocalCacheApp& cache = LocalCache::Instance().App;
    return token != cache.Get(PUSH_TOKEN, "") || userId != cache.Get(PUSH_TOKEN_USER, "") ||
           now - cache.Get(PUSH_TOKEN_DATE, DateTime::UNIX_EPOCH) > TimeSpan::FromDays(1);
}
}

// Where newer texts can't be had, those on the device serve.
Result ProcessMachine_Init::Update_Locale()
{
    // Both the getter and the object may be missing, and then there is nothing to update.
    if (LocaleUrl* locale = Context().GetLocaleUrl ? Context().GetLocaleUrl() : nullptr)
        co_await locale->UpdateLocale(locale->CurrentCode());
    co_return true;
}

Result ProcessMachine_Init::Init_AppController()
{
    // The controllers ask what day it is, and the login has told.
    if (ServerModel::Instance().stm() != 0)
        ServerModel::Instance().timeSimulator().Start();
    QelAppController& hub = QelAppController::Instance();
    // The hub needs its clock before it gets the controllers, so a failed Init ends the step
    // before any is registered.
    if (!hub.Init(Context().GetClientTimeNow))
    {
        Log::Error("[QelApplication.ProcessMachine_Init] Failed to \"QelAppController\" initialize.");
        co_return Fail(ErrorCode::FAILED_TO_INIT_QEL_APPCONTROLLER);
    }
    Verbose("Init_AppController", Format("try register. count: {0}", Context().Controllers.size()));
    OutsideRun([&] { hub.Register(Context().Controllers); });
    co_return true;
}

// ---- Pushed messages

Result ProcessMachine_Init::Subscribe_Push()
{
    IQelFcmBase& push = *Context().GetFcm();
    // A missing function counts as a no. The choice is applied again at each start, so a changed
    // answer takes effect with the next one.
    if (Context().IsPushSubscribable && Context().IsPushSubscribable())
        push.SubscribeAllUser();
    else
        push.UnsubscribeAllUser();
    co_return true;
}

// What the server has been told is noted once it knows that. Until then each start tells it again, and leaves
// the switch for alerts as the player has set it meanwhile.
Result ProcessMachine_Init::Update_PushToken()
{
    LocalCacheApp& cache = LocalCache::Instance().App;
    // A missing entry reads as false, so a new installation tells the server at its first start.
    if (!cache.Get(PUSH_AGREE_SENT, false))
    {
        const Answer<bool> agreed;
        const bool isDisabled = ServerModel::Instance().user_data()->IsPushDisabled();
        Server()->RegisterPushtokenDisable(request::Unseen(agreed), isDisabled, true);
        // Stores the answer itself: a false reads like a missing entry, and the next start asks
        // again.
        cache.Set(PUSH_AGREE_SENT, co_await agreed.WaitForGame());
    }

    const std::string token = Context().GetFcm()->GetFcmToken();
    const DateTime now = Context().GetClientTimeNow().Calendar();
    // Taken before the wait, so the note made afterwards names the player for whom the token was
    // sent.
    const std::string userId = UserInfo()->Id();
    // Without a token there is nothing to register, which is no reason to stop the start.
    if (token.empty() || !IsTokenDue(token, userId, now))
        co_return true;
    Answer<bool> registered;
    Server()->RegisterPushtoken(request::Unseen(registered), platform::EnumName(Context().OSKey), token);
    // On failure the cache stays as it was, so the token is still due at the next start.
    if (!co_await registered.WaitForGame())
        co_return true;
    // The three belong together, since IsTokenDue checks them all. Written before the server's
    // yes, they would hold back a lost token for a day.
    cache.Set(PUSH_TOKEN, token);
    cache.Set(PUSH_TOKEN_DATE, now);
    cache.Set(PUSH_TOKEN_USER, userId);
    co_return true;
}

// ---- His profile and session

Result ProcessMachine_Init::Update_CoreGameData()
{
    // No profile is requested for a guest, and Update_UserProfile leaves early for him as well.
    if (!AccountManager::Instance().IsGuest())
    {
        const Answer<bool> answer;
        Server()->UserProfile(request::Unseen(answer));
        // A failed request doesn't end the step; it just keeps Update_UserProfile from sending.
        _hasProfile = co_await answer.WaitForGame();
    }

    const QELYAD::SessionUpdater::Settings settings{.deploy = Context().Deploy,
                                                    .userId = UserInfo()->Id(),
                                                    .coolTime = Context().YadSessionManagerCoolTime,
                                                    .clock = Context().GetUnixServerTimeNow};
    if (!QELYAD::SessionManager::Instance().Init(settings, Context().RequestYadSession))
    {
        Verbose("Update_CoreGameData", "End. failed to initialize yad sessionmanager.");
        co_return Fail(ErrorCode::FAILED_TO_INIT_YAD_SESSION_MANAGER);
    }
    // Without an argument the call asks, with one it sets. Outside the SERVICE deploy
    // Init_LogCollector has normally switched reports on already, so this is mainly for SERVICE.
    if (auto& collector = QelLogCollector::LogCollector::Instance(); !collector.EnableRemoteReport())
        collector.EnableRemoteReport(true);
    co_return true;
}

// Name and photo come from the login platform; all else stays as the player has set it. Nothing is sent while
// that isn't known, since it would be overwritten.
Result ProcessMachine_Init::Update_UserProfile()
{
    const AccountManager& account = AccountManager::Instance();
    if (account.IsGuest())
    {
        Verbose("Update_UserProfile", "is guest. return true.");
        co_return true;
    }
    if (!Server())
    {
        Log::Error("[QelApplication.ProcessMachine_Init.Update_UserProfile] Server.Instance is null.");
        co_return Fail(ErrorCode::CONTEXT_INVALID_MEMBER_IQELSERVERBASE);
    }
    if (!_hasProfile)
        co_return true;

    // The platform may have no user to offer; name and photo are then sent empty.
    const auto* user = account.UserInfo();
    const std::string name = user ? user->NickName() : "";
    const std::string photo = user ? user->Thumbnail() : "";
    const auto profile = ServerModel()->UserProfile();
    const Answer<> answer;
    // For a player without a stored profile the first one is sent at once, as there is no earlier
    // update from which to count the interval.
    if (!profile || profile->Id().empty())
        Server()->UserProfileUpdate(request::Unseen(answer), name, "", photo, "", 1, 0, "", 0);
    else
    {
        const int minutes = GetSystemsValue("user_profile_update_interval", PROFILE_INTERVAL_MINUTES);
        Verbose("Update_UserProfile",
                Format("updated: {0},  interval: {1}", profile->Updated().ToText(), minutes));
        // With an interval of 5 minutes, a profile updated at 12:00 is left alone up to and
        // including 12:05 and sent at 12:06.
        if (Context().GetClientTimeNow() - profile->Updated() <= TimeSpan::FromMinutes(minutes))
            co_return true;
        Server()->UserProfileUpdate(request::Unseen(answer), name, "", photo, profile->ImgUrlEx(),
                                    QelExtensionMethod::ToLong(profile->ImgVisible()), profile->Gender(),
                                    profile->Etc(), QelExtensionMethod::ToLong(profile->Flag()));
    }
    // Reached only after one of the two requests has been sent; the early returns above keep it
    // from waiting for an answer that nobody gives. The answer has no value, so a failed update is
    // passed over.
    co_await answer.WaitForGame();
    co_return true;
}
}
