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
}
