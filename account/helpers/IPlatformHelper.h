#pragma once

#include "account/EAccountType.h"
#include "account/IUserInfo.h"
#include "account/InitParam.h"
#include "account/ResultData.h"
#include "account/friends/IFriendInfo.h"
#include "platform/data/JsonNode.h"
#include "platform/time/Task.h"

namespace game::QelAccount
{
NAMED_ENUM(EMessageType, int32_t, Invite, Game);

// One login platform, as the account manager sees it. Whoever awaits one of its tasks keeps it alive.
class IPlatformHelper
{
public:
    virtual ~IPlatformHelper() = default;

    virtual bool IsInited() const = 0;
    virtual bool IsLoggedIn() const = 0;
    virtual EAccountType AccountType() const = 0;
    virtual IUserInfo* UserInfo() const = 0; // May be null.
    virtual const std::optional<PlatformInitResult>& InitResult() const = 0;

    virtual platform::Task<ResultData> Init(InitParam initParam) = 0;
    virtual void Release() = 0;
    virtual platform::Task<ResultData> Login() = 0;
    virtual platform::Task<ResultData> Logout() = 0;
    virtual platform::Task<ResultData> LoadFriends() = 0;
    virtual platform::Task<ResultData> OnChangedFocus(bool isFocus) = 0;
    virtual platform::Task<ResultData> SendMessage(EMessageType type, std::string templateId,
                                                   std::string friendId) = 0;

    virtual FriendList AppFriendsEnumerator() const = 0;
    virtual FriendList NoAppFriendsEnumerator() const = 0;
    virtual const IFriendInfo* GetFriend(std::string_view id) const = 0; // May be null.

    // ---- Its record in the login cache. Restored from one, it counts as signed in and asks no platform.
    virtual std::optional<platform::JsonNode> Serialize() const = 0; // None while signed out.
    virtual bool Deserialize(const platform::JsonNode& json) = 0;
    virtual bool DeserializeFriend(const platform::JsonNode& json) = 0;

    // Takes the place of Init and Login.
    virtual bool Parse(const ITestUserData* testUserData) = 0;
};
}
