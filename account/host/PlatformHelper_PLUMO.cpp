/*
 * Drives the host kit's session and turns its callbacks into awaited results. _Init configures and
 * starts the kit, and _hasStarted then decides whether a sign-in may be tried at all. After an
 * authorized start or a successful login, SetUserInfo copies the kit's current player into
 * _userInfo. ResultOf translates the kit's answers into the game's error codes, with the caller
 * choosing the code for a refusal.
 */
#include "account/host/PlatformHelper_PLUMO.h"

#include "account/AccountLog.h"
#include "account/helpers/AwaitSignIn.h"
#include "account/users/UserInfo_PLUMO.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/device/Log.h"

namespace game::QelAccount
{
using platform::Task;

bool PlatformHelper_PLUMO::TryAssignMemberKey(const platform::JsonNode& json)
{
    auto* user = dynamic_cast<UserInfo_PLUMO*>(UserInfo());
    if (!user || !json.Has(NODE_USER_INFO))
    {
        platform::Log::Error(
            "[QelAccount.PLUMO.TryAssignMemberKey] json 이 없거나 UserInfo 가 Plumo 가 아님.");
        return false;
    }
    // A key that the user already has wins; the cached record is read just when it is missing.
    return !QelExtensionMethod::IsNullOrEmpty(user->MemberKey()) ||
           user->TryAssignMemberKey(json[NODE_USER_INFO]);
}

std::optional<HostPlayer> PlatformHelper_PLUMO::SignedInPlayer() const
{
    // _hasStarted is tested first, so the kit isn't asked about a session before it has answered
    // the start.
    return _hasStarted && HostKit::Current().IsLoggedIn() ? HostKit::Current().CurrentPlayer() : std::nullopt;
}

bool PlatformHelper_PLUMO::_IsLoggedIn() const
{
    const std::optional<HostPlayer> player = SignedInPlayer();
    // A guest of the host has a profile but no account, so his session doesn't count here.
    // PlatformHelper_PLUMO_GUEST tests the same player for the opposite.
    return player && player->Account();
}

// Fails only if the host keeps silent and he can do without it. A session that wasn't authorized shows as
// being signed out.
Task<ResultData> PlatformHelper_PLUMO::_Init()
{
    Verbose("PlatformHelper_PLUMO", "_Init", "Begin.");
    _initResult = ResultData::Success();
    Configure();
    using Started = std::optional<HostKit::Started>;
    const auto start = [](const auto& done) { HostKit::Current().Start(done); };
    // If the player can't go on without the host, the wait is that of a sign-in, with no limit
    // passed. Otherwise ten seconds of silence end it with nullopt.
    const Started started = _initParam.IsPlatformNeeded
                                ? co_await AwaitSignIn<Started>(std::nullopt, start)
                                : co_await AwaitAnswer<Started>(HostKit::PATIENCE, std::nullopt, start);
    // The outer optional tells whether the kit has answered at all. An answer whose own result is
    // empty still counts as started.
    _hasStarted = started.has_value();
    if (!started && _initParam.IsPlatformNeeded)
        co_return ResultData::Success(); // He has left, and his sign-in tells so.
    if (!started)
        co_return ResultData::Failure(EErrorCode::ERROR_PLATFORM, "The host platform keeps silent");
    if (started->isAuthorized)
        SetUserInfo();
    else if (started->result)
    {
        Verbose("PlatformHelper_PLUMO", "_Init",
                "Error Code : {0}, Error Message : {1}, Error Description : {2}", started->result->code,
                started->result->message, started->result->description);
    }
    Verbose("PlatformHelper_PLUMO", "_Init", "End.");
    co_return ResultData::Success();
}

void PlatformHelper_PLUMO::Configure() const
{
    HostKit& kit = HostKit::Current();
    const bool isAndroid = _initParam.PlatformType == EPlatformType::Android;
    kit.Configure({.appId = _initParam.PlumoAppId,
                   .appSecret = _initParam.PlumoAppSecret,
                   .appVersion = _initParam.AppVersion,
                   .market = isAndroid ? "googlePlay" : "appleStore",
                   .debugLevel = _initParam.Deploy == EDeploy::SERVICE ? "None" : "Verbose",
                   .serverType = "real"});
    // Language and country are set on Android alone; on other platforms the kit keeps its own.
    if (!isAndroid)
        return;
    kit.SetLanguageCode("ko");
    kit.SetCountryCode("KR");
}

Task<ResultData> PlatformHelper_PLUMO::_Login()
{
    return _Login(HostKit::IdpCode::ACCOUNT);
}

Task<ResultData> PlatformHelper_PLUMO::_Login(HostKit::IdpCode idpCode)
{
    Verbose("PlatformHelper_PLUMO", "_Login", "Begin. idpCode: {0}", static_cast<int>(idpCode));
    if (!_hasStarted)
        co_return ResultData::Failure(EErrorCode::CANCELED, "left before the host platform had started");
    const auto ask = [=](const auto& done) { HostKit::Current().Login(idpCode, done); };
    // The host asks a guest nothing.
    const auto answer = idpCode == HostKit::IdpCode::GUEST
                            ? co_await AwaitAnswer<HostKit::Result>(HostKit::PATIENCE, {}, ask)
                            : co_await AwaitSignIn<HostKit::Result>(HostResult{HostCode::USER_CANCELED}, ask);
    // The 0 just avoids reading a missing answer: ResultOf then returns ERROR_PLATFORM whatever
    // code it is given. With an answer, 9001 becomes CANCELED and 1001 becomes ERROR_PLATFORM.
    ResultData result = ResultOf(answer, TryParse_AuthMangerError(answer ? answer->code : 0));
    // The kit's success isn't enough: without a player and profile there would be no user to show,
    // so the sign-in fails with -1.
    if (result.IsSuccess && !SetUserInfo())
        result = ResultData::Failure(EErrorCode::ERROR_UNKNOWN, "current player or its profile is null", -1);
    Verbose("PlatformHelper_PLUMO", "_Login", "End. {0}", result.ToString());
    co_return result;
}

Task<ResultData> PlatformHelper_PLUMO::_Logout()
{
    if (!HostKit::Current().IsLoggedIn())
        co_return NotLoggedIn();
    Verbose("PlatformHelper_PLUMO", "_Logout", "Begin.");
    co_return ResultOf(co_await AwaitAnswer<HostKit::Result>(HostKit::PATIENCE, {}, [](const auto& done)
                                                             { HostKit::Current().Logout(done); }));
}

Task<ResultData> PlatformHelper_PLUMO::_OnChangedFocus(bool isFocus)
{
    // Within the timer's span the change counts as handled. The timer starts before the login
    // check, so a change while signed out uses up the span too.
    if (_tokenRefreshTimer.IsWaiting())
        co_return ResultData::Success();
    _tokenRefreshTimer.Start();
    HostKit& kit = HostKit::Current();
    if (!kit.IsLoggedIn())
        co_return NotLoggedIn();

    Verbose("PlatformHelper_PLUMO", "_OnChangedFocus", "Begin. isFocus: {0}", isFocus);
    const auto answer = co_await AwaitAnswer<HostKit::Result>(
        HostKit::PATIENCE, {}, [&](const auto& done) { isFocus ? kit.Resume(done) : kit.Pause(done); });
    const bool isUnreachable = answer && answer->code == HostCode::NETWORK_FAILURE;
    // A refused resume or pause means an expired token, unless the code is 1001, which says
    // nothing about the token. Silence gives ERROR_PLATFORM, as ResultOf looks for a missing
    // result first.
    co_return ResultOf(answer, isUnreachable ? EErrorCode::ERROR_NETWORK : EErrorCode::EXPIRED_TOKEN);
}

EErrorCode PlatformHelper_PLUMO::TryParse_AuthMangerError(int32_t code)
{
    return code == HostCode::USER_CANCELED ? EErrorCode::CANCELED : EErrorCode::ERROR_PLATFORM;
}

ResultData PlatformHelper_PLUMO::ResultOf(const HostKit::Result& result, EErrorCode failure)
{
    if (!result)
        return ResultData::Failure(EErrorCode::ERROR_PLATFORM, "response result is null");
    return result->IsSuccess() ? ResultData::Success()
                               : ResultData::Failure(failure, result->message, result->code);
}

ResultData PlatformHelper_PLUMO::NotLoggedIn()
{
    return ResultData::Failure(EErrorCode::NOT_AUTHORIZED, "not logged in");
}

std::unique_ptr<IUserInfo> PlatformHelper_PLUMO::NewUser() const
{
    return std::make_unique<UserInfo_PLUMO>();
}

bool PlatformHelper_PLUMO::SetUserInfo()
{
    const std::optional<HostPlayer> player = HostKit::Current().CurrentPlayer();
    // A guest's profile is enough here, so this serves both kinds of sign-in.
    if (!player || !player->HasProfile())
        return false;
    auto user = std::make_unique<UserInfo_PLUMO>(*player, HostKit::Current().MemberKey());
    Verbose("PlatformHelper_PLUMO", "SetUserInfo", "{0}", user->ToString());
    // Replaced after the new record is complete; when there is no player or profile, the former
    // user stays.
    _userInfo = std::move(user);
    return true;
}
}
