#pragma once

#include "account/IUserInfo.h"

#include <memory>
#include <string>

namespace game
{
// Who is signed in. There is no way to sign in yet, so in the game it is nobody.
class AccountManager
{
public:
    static AccountManager& Instance();

    bool IsInited() const { return _isInited; }
    // None while nobody is signed in.
    const QelAccount::IUserInfo* UserInfo() const { return _userInfo.get(); }
    // The game server's player id that is linked to his account; empty if there is none.
    const std::string& ServerPID() const { return _serverPID; }

    // What a sign-in ends with.
    void SetUser(std::unique_ptr<QelAccount::IUserInfo> userInfo, std::string serverPID);

private:
    bool _isInited = false;
    std::unique_ptr<QelAccount::IUserInfo> _userInfo;
    std::string _serverPID;
};
}
