#include "account/helpers/PlatformHelper_APPLE_LOGIN.h"

#include "account/AccountLog.h"
#include "account/helpers/AwaitSignIn.h"
#include "account/users/UserInfo_Base.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "native/IMorvelantNativeExtension.h"
#include "platform/device/DeviceInfo.h"
#include "platform/device/Log.h"

namespace game::QelAccount
{
using namespace QelNativeExtention;
using platform::Task;

namespace
{
constexpr int FIRST_SYSTEM_VERSION = 13;
constexpr const char* PROFILE_SCOPE = "ASAuthorizationScopeFullName";
constexpr const char* LOGIN_FAILED = "[AccountManager.AppleLogin.Login] Failed to login.";
}

bool PlatformHelper_APPLE_LOGIN::IsSystemNewEnough()
{
    const std::string version = QelExtensionMethod::ParseOSVersion(platform::DeviceInfo::Current().os);
    return QelExtensionMethod::IntValue(version.substr(0, version.find('.'))) >= FIRST_SYSTEM_VERSION;
}

bool PlatformHelper_APPLE_LOGIN::_IsLoggedIn() const
{
    return Account() && Account()->Status() == EAppleAccountStatus::LoggedIn;
}

Task<ResultData> PlatformHelper_APPLE_LOGIN::_Init()
{
    ResultData result = ResultData::Success();
    if (IsSystemNewEnough())
    {
        _onGetQelNativeExtention = _initParam.GetQelNativeExtension;
        result = co_await AskStatus();
    }
    _initResult = result;
    co_return result;
}

Task<ResultData> PlatformHelper_APPLE_LOGIN::AskStatus()
{
    if (!Phone() ||
        !co_await AwaitAnswer<bool>(IMorvelantNativeExtension::PATIENCE, false,
                                    [this](const auto& done) { Phone()->InitAppleAccount(done); }) ||
        !Account())
    {
        co_return ResultData::Failure(EErrorCode::ERROR_PLATFORM,
                                      "[AccountManager.AppleLogin.Init] Failed to initialize.");
    }

    const EAppleAccountStatus status = Account()->Status();
    Verbose("PlatformHelper_APPLE_LOGIN", "_Init",
            "status : {0}, IsLoggedIn:{1}, IsTestUser:{2}, UseMaginotLine:{3}", status, IsLoggedIn(),
            IsTestUser(), UseMaginotLine());
    if (status == EAppleAccountStatus::LoggedIn)
        SetUserInfo();
    if (status == EAppleAccountStatus::LoggedIn || status == EAppleAccountStatus::CredentialNotFound)
        co_return ResultData::Success();

    const std::string message = Account()->StatusDetailMessage();
    Verbose("PlatformHelper_APPLE_LOGIN", "_INIT", "Error Code : {0}, Error Message : {1}", status, message);
    ResultData expired =
        ResultData::SuccessWith(EErrorCode::EXPIRED_TOKEN, message, static_cast<int>(status));
    expired.AdditionalData = status;
    co_return expired;
}

Task<ResultData> PlatformHelper_APPLE_LOGIN::_Login()
{
    if (!IsLoggedIn())
    {
        if (!Phone())
            co_return ResultData::Failure(EErrorCode::NOT_SUPPORTED_OS_VERSION, LOGIN_FAILED);
        if (!co_await AwaitSignIn<bool>(false, [this](const auto& done)
                                        { Phone()->LoginAppleAccount(done, PROFILE_SCOPE); }))
            co_return ResultData::Failure(EErrorCode::CANCELED, LOGIN_FAILED);
    }
    SetUserInfo();
    co_return ResultData::Success();
}

Task<ResultData> PlatformHelper_APPLE_LOGIN::_Logout()
{
    if (!co_await AwaitAnswer<bool>(IMorvelantNativeExtension::PATIENCE, false,
                                    [this](const auto& done) { Phone()->LogoutAppleAccount(done); }))
    {
        co_return ResultData::Failure(EErrorCode::ERROR_PLATFORM,
                                      "[AccountManager.AppleLogin.Logout] Failed to logout.");
    }
    _userInfo.reset();
    co_return ResultData::Success();
}

Task<ResultData> PlatformHelper_APPLE_LOGIN::_SendMessage(EMessageType, std::string, std::string)
{
    constexpr const char* NO_MESSAGES = "apple login is not support SendMessage.";
    Verbose("PlatformHelper_APPLE_LOGIN", "_SendGameMessage", NO_MESSAGES);
    co_return ResultData::SuccessWith(EErrorCode::NOT_SUPPORTED_FUNC, NO_MESSAGES);
}

Task<ResultData> PlatformHelper_APPLE_LOGIN::_LoadFriends()
{
    Verbose("PlatformHelper_APPLE_LOGIN", "_LoadNoAppFriends", "ios not support friends");
    co_return ResultData::Success();
}

IMorvelantNativeExtension* PlatformHelper_APPLE_LOGIN::Phone() const
{
    return _onGetQelNativeExtention ? _onGetQelNativeExtention() : nullptr;
}

const IAppleAccountData* PlatformHelper_APPLE_LOGIN::Account() const
{
    return Phone() ? Phone()->AppleAccountData() : nullptr;
}

void PlatformHelper_APPLE_LOGIN::SetUserInfo()
{
    const IAppleAccountData& account = *Account();
    _userInfo = std::make_unique<UserInfo_APPLE_LOGIN>(account.Id(), account.UserFullName(), "");
    platform::Log::Info(platform::Format("[AccountManager.AppleLogin.SetUserInfo].\n  - status: {0}\n  - "
                                         "message: {1}\n  - id: {2}\n  - name: {3}",
                                         account.Status(), account.StatusDetailMessage(),
                                         Masked(account.Id()), Masked(account.UserFullName())));
}
}
