/*
 * Makes a user from the device's unique id, with no service to ask. Signing in creates the user
 * record, and that record's existence is the whole test for being signed in. Friends and messages
 * are answered at once.
 */
#include "account/helpers/PlatformHelper_GUEST.h"

#include "account/AccountLog.h"
#include "account/users/UserInfo_Base.h"

namespace game::QelAccount
{
using platform::Task;

bool PlatformHelper_GUEST::_IsLoggedIn() const
{
    return _userInfo != nullptr;
}

Task<ResultData> PlatformHelper_GUEST::_Init()
{
    return _Login();
}

Task<ResultData> PlatformHelper_GUEST::_Login()
{
    Verbose("Helper_GUEST", "_Login", "Begin.");
    // A device id "abc" gives "QEL_abc", so the same device makes the same id at each sign-in.
    _userInfo = std::make_unique<UserInfo_GUEST>("QEL_" + _initParam.DeviceUniqueId, "", "");
    Verbose("Helper_GUEST", "_Login", "End. id: {0},  nickname: {1},  thumbnail: {2}", _userInfo->Id(),
            _userInfo->NickName(), _userInfo->Thumbnail());
    co_return ResultData::Success();
}

Task<ResultData> PlatformHelper_GUEST::_Logout()
{
    co_return ResultData::Failure(EErrorCode::NOT_SUPPORTED_FUNC,
                                  "[AccountManager.Guest.Logout] Guest cannot logout.");
}

Task<ResultData> PlatformHelper_GUEST::_SendMessage(EMessageType, std::string, std::string)
{
    constexpr const char* NO_MESSAGES = "qel-guest not support _SendGameMessage";
    Verbose("Helper_GUEST", "_SendGameMessage", NO_MESSAGES);
    // A success that carries NOT_SUPPORTED_FUNC, whereas _Logout returns a failure with that code.
    co_return ResultData::SuccessWith(EErrorCode::NOT_SUPPORTED_FUNC, NO_MESSAGES);
}

Task<ResultData> PlatformHelper_GUEST::_LoadFriends()
{
    Verbose("Helper_GUEST", "_LoadAppFriends", "qel-guest not support friends");
    co_return ResultData::Success();
}
}
