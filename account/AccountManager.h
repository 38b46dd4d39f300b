#pragma once

#include "account/EAccountType.h"
#include "account/IUserInfo.h"
#include "account/friends/IFriendInfo.h"

#include <map>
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
    EAccountType AccountType() const { return _accountType; }
    bool IsGuest() const { return _accountType == EAccountType::QEL_GUEST; }
    // None while nobody is signed in.
    const QelAccount::IUserInfo* UserInfo() const { return _userInfo.get(); }
    // The game server's player id that is linked to his account; empty if there is none.
    const std::string& ServerPID() const { return _serverPID; }
    // None unless he is among the friends that were loaded.
    const QelAccount::IFriendInfo* GetFriend(std::string_view id) const;

    // What a sign-in ends with.
    void SetUser(std::unique_ptr<QelAccount::IUserInfo> userInfo, std::string serverPID);
    void SetAccountType(EAccountType type) { _accountType = type; }
    // What loading the friends ends with, for each of them.
    void AddFriend(std::unique_ptr<QelAccount::IFriendInfo> info);

private:
    bool _isInited = false;
    EAccountType _accountType = EAccountType::NONE;
    std::unique_ptr<QelAccount::IUserInfo> _userInfo;
    std::string _serverPID;
    std::map<std::string, std::unique_ptr<QelAccount::IFriendInfo>, std::less<>> _friends;
};
}
