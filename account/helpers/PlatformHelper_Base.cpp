#include "account/helpers/PlatformHelper_Base.h"

#include "account/AccountLog.h"
#include "account/friends/FriendInfo_Base.h"
#include "account/testusers/QelTestUser.h"
#include "account/users/UserInfo_Base.h"
#include "platform/device/Log.h"

namespace game::QelAccount
{
using platform::JsonNode;
using platform::Log;
using platform::Task;

namespace
{
constexpr const char* ON_CACHE =
    R"([AccountManager.PlatformHelper_Base] The "PlatformHelper_Base" Use Maginot Line.)";
constexpr size_t EDITOR_PLAYER_ID_LENGTH = 12;

ResultData NotInited(std::string_view operation)
{
    return ResultData::Failure(
        EErrorCode::NOT_INITIALIZED,
        platform::Format(R"([AccountManager.PlatformHelper_Base.{0}] The "PlatformHelper_Base" has not been )"
                         "initialized. Please initialize it first.",
                         operation));
}

bool RefuseRecord(std::string_view reason)
{
    Log::Error(platform::Format("[QelAccount.PlatformHelper_Base.Deserialize] {0}", reason));
    return false;
}
}

bool PlatformHelper_Base::IsLoggedIn() const
{
    const auto tell = [this](std::string_view end)
    { Verbose(platform::Format("PlatformHelper_{0}", AccountType()), "IsLoggedIn", end); };
    if (!_isInited)
    {
        tell("end. not init");
        return false;
    }
    if (IsMadeUp())
        return _userInfo != nullptr;
    if (_useMaginotLine)
    {
        tell("end. use maginotline");
        return true;
    }
    const bool result = _IsLoggedIn();
    tell(platform::Format("end()->result:{0}", result));
    return result;
}

Task<ResultData> PlatformHelper_Base::Init(InitParam initParam)
{
    if (_isInited)
        co_return ResultData::Success();
    Verbose("Helper_Base", "Init", "Begin. type: {0}", AccountType());
    _initParam = std::move(initParam);
    _isEditorMode = _initParam.IsEditorMode;
    _isTestUser = _initParam.TestUserData && _initParam.TestUserData->Enabled();

    ResultData result = ResultData::Success();
    if (_isTestUser)
        AppendTestUserFriends(*_initParam.TestUserData);
    if (!IsMadeUp())
        result = co_await _Init();
    _isInited = true;
    Verbose("Helper_Base", "Init", "End. {0}", result.ToString());
    co_return result;
}

void PlatformHelper_Base::Release()
{
    if (!_isInited)
        return;
    _userInfo.reset();
    _initParam = {};
    _initResult.reset();
    _isTestUser = false;
    _isInited = false;
    _useMaginotLine = false;
}

Task<ResultData> PlatformHelper_Base::Login()
{
    if (!_isInited)
        co_return NotInited("Login");
    Verbose("Helper_Base", "Login", "UseMaginotLine: {0}, IsTestUser: {1}, IsEditorMode: {2}",
            _useMaginotLine, _isTestUser, _isEditorMode);
    if (_useMaginotLine)
        co_return ResultData::Success();
    if (!IsMadeUp())
        co_return co_await _Login();

    if (!_isTestUser)
        TakeEditorUser();
    else if (_initParam.TestUserData)
        TakeUser(*_initParam.TestUserData);
    co_return ResultData::Success();
}

Task<ResultData> PlatformHelper_Base::Logout()
{
    if (!_isInited)
        co_return NotInited("Logout");
    if (!IsLoggedIn())
        co_return ResultData::Success();
    if (!_useMaginotLine && !IsMadeUp())
        co_return co_await _Logout();

    _userInfo.reset();
    _useMaginotLine = false;
    co_return ResultData::Success();
}

Task<ResultData> PlatformHelper_Base::LoadFriends()
{
    if (!_isInited)
        co_return NotInited("LoadFriends");
    if (_useMaginotLine)
        co_return ResultData::SuccessWith(EErrorCode::NOT_INITIALIZED, ON_CACHE);
    if (IsMadeUp())
        co_return ResultData::Success();

    _friends.Clear();
    const ResultData result = co_await _LoadFriends();
    co_return result.IsSuccess ? ResultData::Success() : result;
}

Task<ResultData> PlatformHelper_Base::OnChangedFocus(bool isFocus)
{
    if (_useMaginotLine)
        co_return ResultData::SuccessWith(EErrorCode::NOT_INITIALIZED, ON_CACHE);
    if (IsMadeUp())
        co_return ResultData::Success();
    co_return co_await _OnChangedFocus(isFocus);
}

Task<ResultData> PlatformHelper_Base::SendMessage(EMessageType type, std::string templateId,
                                                  std::string friendId)
{
    if (IsMadeUp())
        co_return ResultData::Success();
    if (_useMaginotLine)
        co_return ResultData::Failure(EErrorCode::NOT_INITIALIZED, ON_CACHE);
    co_return co_await _SendMessage(type, std::move(templateId), std::move(friendId));
}

std::optional<JsonNode> PlatformHelper_Base::Serialize() const
{
    if (!IsLoggedIn())
    {
        Log::Error("[QelAccount.PlatformHelper_Base.Serialize] Is not initialized or not logged in.");
        return std::nullopt;
    }
    if (!_userInfo)
    {
        Log::Error("[AccountManager.PlatformHelper_Base.Serialize] UserInfo is null.");
        return std::nullopt;
    }

    JsonNode json;
    json.Set(NODE_USER_INFO, _userInfo->Serialize());
    JsonNode friends;
    for (const FriendPtr& info : _friends.All())
        friends.Add(info->Serialize());
    if (!friends.IsNone())
        json.Set(NODE_FRIENDS, std::move(friends));
    return json;
}

bool PlatformHelper_Base::Deserialize(const JsonNode& json)
{
    if (json.IsNone())
        return RefuseRecord("Json is null.");
    if (!json.Has(NODE_USER_INFO))
        return RefuseRecord("The json is corrupted.");
    if (!json[NODE_USER_INFO].IsObject())
        return RefuseRecord("UserInfo node is corrupted.");
    _userInfo = NewUser();
    if (!_userInfo->Deserialize(json[NODE_USER_INFO]))
    {
        _userInfo.reset();
        return RefuseRecord("Failed to deserialize UserInfo.");
    }

    DeserializeFriend(json);
    _useMaginotLine = true;
    _isInited = true;
    return true;
}

bool PlatformHelper_Base::DeserializeFriend(const JsonNode& json)
{
    if (!json[NODE_FRIENDS].IsArray())
        return false;
    _friends.Clear();
    for (const JsonNode& record : json[NODE_FRIENDS].Items())
        if (std::unique_ptr<IFriendInfo> info = NewFriend(); info->Deserialize(record))
            _friends.Add(std::move(info));
    return true;
}

bool PlatformHelper_Base::Parse(const ITestUserData* testUserData)
{
    if (!testUserData)
    {
        Log::Error("[QelAccount.Helper_Base.Parse] TestUserData is null.");
        return false;
    }
    if (!TakeUser(*testUserData))
        return false;
    if (!testUserData->AllFriends().empty())
        _friends.Clear();
    AppendTestUserFriends(*testUserData);
    _isTestUser = true;
    _isInited = true;
    return true;
}

std::unique_ptr<IUserInfo> PlatformHelper_Base::NewUser() const
{
    return std::make_unique<UserInfo_Base>();
}

std::unique_ptr<IFriendInfo> PlatformHelper_Base::NewFriend() const
{
    return std::make_unique<FriendInfo_Base>();
}

Task<ResultData> PlatformHelper_Base::_OnChangedFocus(bool)
{
    co_return ResultData::Success();
}

bool PlatformHelper_Base::TakeUser(const ITestUserData& data)
{
    _userInfo = NewUser();
    return _userInfo->Parse(data);
}

void PlatformHelper_Base::TakeEditorUser()
{
    const std::string& device = _initParam.DeviceUniqueId;
    QelTestUser user;
    user.platform_id = platform::Format("E_{0}_{1}", AccountType(), device);
    if (AccountType() != EAccountType::QEL_GUEST)
        user.plumo_player_id = "EDT_" + device.substr(0, EDITOR_PLAYER_ID_LENGTH);
    TakeUser(user);
}

void PlatformHelper_Base::AppendTestUserFriends(const ITestUserData& data)
{
    for (const FriendPtr& info : data.AllFriends())
        _friends.Add(info);
}
}
