/*
 * Signs the player in with his account and then with the game server, and settles what may keep
 * him out: an expired token, a changed device, a ban, a pending deletion. A routine gives true to
 * go on and false to end the start. The game server's login comes before the status checks, since
 * they read the user record through UserInfo, which throws while the model holds none. The device
 * check and the re-init call each other, passing a count that ends the round. Questions go out as
 * popups whose callback is an Answer, on which the routine then waits.
 */
#include "account/AccountManager.h"
#include "app/startup/Context.h"
#include "app/steps/ProcessMachine_Init.h"
#include "framework/core/files/LocalCache.h"
#include "framework/core/waits/Answer.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "server/api/IQelServerBase.h"
#include "server/model/IQelServerModelBase.h"
#include "server/records/identity/IQelAppServerModel_UserInfo.h"

namespace game
{
using platform::Format;
using QelAccount::EErrorCode;
using QelAccount::ResultData;
using Result = ProcessMachine_Init::Result;

namespace
{
// Statuses are compared as text. A value other than these two passes both checks.
constexpr std::string_view STATUS_BANNED = "9";
constexpr std::string_view STATUS_BEING_DELETED = "6";
constexpr int MOST_RE_INITS = 3; // A server that still doesn't know the device then never will.

// For the log. A failed result may come without an Error, and then both parts read UNKNOWN.
std::string Describe(const ResultData& result)
{
    return result.Error ? Format("code: {0}, msg: {1}", result.Error->Code, result.Error->Message)
                        : "code: UNKNOWN, msg: UNKNOWN";
}
}

// ---- The account

Result ProcessMachine_Init::Login_Account()
{
    // Gathered once. The attempts take it by value, so that each has its own copy of the same
    // settings.
    const QelAccount::InitParam param = AccountInitParam();
    for (;;)
    {
        const ResultData result = co_await _TryLoginAccount(param);
        if (result.IsSuccess)
            co_return true;

        // The network is looked at before the error, so whatever a lost connection caused ends in
        // an alert and another try. A cancel leads to another try as well; other errors end the
        // step.
        if (IsOffline())
            co_await Alert(EAlertType::NETWORK_IS_OFFLINE);
        else if (!result.Is(EErrorCode::CANCELED))
        {
            platform::Log::Error("[QelApplication.ProcessMachine_Init] Failed to login Account. " +
                                 Describe(result));
            co_return Fail(ErrorCode::FAILED_TO_LOGIN_ACCOUNT);
        }
        Verbose("Login_Account", "canceled by user");
        co_await platform::NextFrame(); // An attempt may fail without ever waiting.
    }
}

// Needs Context().AccountParam to be set, since it is read without a check.
QelAccount::InitParam ProcessMachine_Init::AccountInitParam() const
{
    const auto& context = Context();
    QelAccount::InitParam param;
    param.IsEditorMode = context.PlatformType == EPlatformType::Editor;
    param.TestUserData = context.AccountTestUserData;
    param.Server = Server();
    param.ServerModel = ServerModel();
    param.Country = Country();
    param.DeviceUniqueId = Owner().DeviceId();
    param.Deploy = context.Deploy;
    param.LineScheme = context.AccountParam->LineScheme;
    param.LineGcmId = context.AccountParam->LineGcmId;
    param.FacebookAppId = context.AccountParam->FacebookAppId;
    param.PlatformType = context.PlatformType;
    param.PlumoAppId = context.AccountParam->PlumoAppId;
    param.PlumoAppSecret = context.AccountParam->PlumoAppSecret;
    param.AppVersion = context.AppVersion;
    param.GetQelNativeExtension = context.GetQelNativeExtension;
    return param;
}

// One attempt: set the manager up, ask about an expired token, then log in if the set-up hasn't
// done so already. Login_Account decides from the result whether another follows.
platform::Task<ResultData> ProcessMachine_Init::_TryLoginAccount(QelAccount::InitParam param)
{
    constexpr std::string_view FUNCTION = "_TryLoginAccount";
    Verbose(FUNCTION, "Begin.");
    AccountManager& account = AccountManager::Instance();
    // From the second attempt on, the manager may still be set up from the one before, and Init is
    // to start afresh.
    if (account.IsInited())
        account.Release();

    const auto inited =
        co_await account.Init(param, Context().ShowAccountBtn, Context().ShowAlertDiffAccount);
    if (!inited.IsSuccess)
    {
        Verbose(FUNCTION, "End. Failed to initialize AccountManager. " + Describe(inited));
        co_return inited;
    }
    // The question is put only when the token has expired. After a yes the attempt goes on to the
    // login below.
    if (inited.IsExpiredToken() && !co_await Confirm(EConfirmType::TOKEN_EXPIRED))
    {
        // ResultData has no room for an ErrorCode, so the reason is noted here. The result says
        // ERROR_PLATFORM and not CANCELED, which Login_Account would take as a wish to try again.
        Fail(ErrorCode::CANCELED_TOKEN_REFRESH);
        co_return ResultData::Failure(EErrorCode::ERROR_PLATFORM, "");
    }
    // If Init has already logged him in, its result stands for the whole attempt.
    ResultData result = inited;
    if (!account.IsLoggedIn())
    {
        Verbose("Login_Account", "Try Login.");
        result = co_await account.Login(account.AccountType(), true);
    }
    Verbose(FUNCTION, result.IsSuccess ? "End." : "End. Failed to login. " + Describe(result));
    co_return result;
}

// ---- The game server

Result ProcessMachine_Init::Login_GameServer()
{
    Answer<bool> answer;
    Server()->Init(answer, GetVersions());
    const bool success = co_await answer.WaitForGame();
    Verbose("Login_GameServer", Format("response init result. success: {0}", success));
    if (!success)
    {
        Verbose("Login_GameServer", "End. init response result is false.");
        co_return Fail(ErrorCode::API_FAILED_INIT);
    }

    // Stands after the check for success, as UserInfo throws when the server has named no player.
    LocalCache::Instance().User.SetUserId(UserInfo()->Id());
    if (co_await _FixDeviceId(0))
        co_return true;
    Verbose("Login_GameServer", "End. failed fix device id");
    co_return false;
}

// A player plays on one device at a time. A guest is his device.
Result ProcessMachine_Init::_FixDeviceId(int reInits)
{
    // Read anew in each round, because the re-init before it may have changed what the server
    // knows.
    const std::string known = UserInfo()->DeviceId();
    // An empty id from the server never counts as a match, even if the device's own were empty
    // too.
    if (AccountManager::Instance().IsGuest() || (!known.empty() && known == Owner().DeviceId()))
        co_return true;
    // Checked after the match, so a third re-init that worked still passes. From 0 the count goes
    // 0, 1, 2, each with one re-init; at 3 the step fails.
    if (reInits == MOST_RE_INITS)
        co_return Fail(ErrorCode::API_FAILED_INITRE);

    // With no device known there is no other one to give up, so the player isn't asked.
    if (known.empty())
        Verbose("_FixDeviceId", "DeviceId is null or empty. try re init");
    else
    {
        Verbose("_FixDeviceId",
                Format("Request. client DeviceId:{0}, server deviceId:{1}", Owner().DeviceId(), known));
        if (!co_await Confirm(EConfirmType::CHANGED_DEVICE))
            co_return Fail(ErrorCode::USER_CANCEL_CHANGE_DEVICE);
    }
    co_return co_await _ReInit(reInits);
}

// Once the server has agreed, the whole device check runs again with the count raised by one.
// Success is therefore judged by the id it then reports, not by its answer alone.
Result ProcessMachine_Init::_ReInit(int reInits)
{
    Answer<bool> answer;
    Server()->InitRe(answer);
    if (!co_await answer.WaitForGame())
        co_return Fail(ErrorCode::API_FAILED_INITRE);
    co_return co_await _FixDeviceId(reInits + 1);
}

Result ProcessMachine_Init::CheckAndHandling_BannedUser()
{
    if (UserInfo()->Status() != STATUS_BANNED)
        co_return true;
    // Waits until he has closed the message, so that the failure doesn't come on top of it.
    co_await Alert(EAlertType::BANNED_USER);
    co_return Fail(ErrorCode::USER_IS_BANNED);
}

// Signing in again calls the deletion off.
Result ProcessMachine_Init::CheckAndHandling_UnregisterUser()
{
    if (UserInfo()->Status() != STATUS_BEING_DELETED)
        co_return true;
    if (!co_await Confirm(EConfirmType::DELETE_PROGRESS_USER))
        co_return Fail(ErrorCode::USER_IS_DELETE_PROGRESSING);
    // Counts from 0 like a fresh login, and the device check that follows may put its own
    // question.
    if (co_await _ReInit(0))
        co_return true;
    // No Fail here, because the ways in which _ReInit gives false have each called it with their
    // own code. Nothing waits for this popup to close.
    Context().ShowAlertPopup(EAlertType::FAILED_CANCEL_DELETE_USER, [] {});
    co_return false;
}

// The shared pointer keeps the record alive for the caller, even if the model takes up a new one
// meanwhile.
std::shared_ptr<const IQelAppServerModel_UserInfo> ProcessMachine_Init::UserInfo() const
{
    auto user = ServerModel()->UserInfo();
    if (!user)
        throw std::runtime_error("The server has not told who the player is");
    return user;
}

// ---- Asking the player

platform::Task<> ProcessMachine_Init::Alert(EAlertType type) const
{
    Answer<> closed;
    Context().ShowAlertPopup(type, closed);
    co_await closed.WaitForPlayer();
}

// Shows the popup as soon as it is called; the task it returns is just the wait for his yes or no.
Result ProcessMachine_Init::Confirm(EConfirmType type) const
{
    Answer<bool> agreed;
    Context().ShowConfirmPopup(type, agreed);
    return agreed.WaitForPlayer();
}
}
