#include "account/AccountManager.h"

#include "platform/scene/Global.h"

namespace game
{
AccountManager& AccountManager::Instance()
{
    static platform::Global<AccountManager> instance;
    return *instance;
}

void AccountManager::SetUser(std::unique_ptr<QelAccount::IUserInfo> userInfo, std::string serverPID)
{
    _isInited = true;
    _userInfo = std::move(userInfo);
    _serverPID = std::move(serverPID);
}

const QelAccount::IFriendInfo* AccountManager::GetFriend(std::string_view id) const
{
    const auto found = _friends.find(id);
    return found == _friends.end() ? nullptr : found->second.get();
}

void AccountManager::AddFriend(std::unique_ptr<QelAccount::IFriendInfo> info)
{
    const std::string id = info->Id();
    _friends[id] = std::move(info);
}
}
