#pragma once

#include "account/EAccountType.h"
#include "account/friends/IFriendInfo.h"

namespace game::QelAccount
{
// A made-up player for developers. With a server id he needs neither a platform nor the link.
class ITestUserData
{
public:
    virtual ~ITestUserData() = default;

    virtual bool Enabled() const = 0;
    virtual const std::string& ServerPID() const = 0;
    virtual const std::string& PlatformID() const = 0;
    virtual const std::string& NickName() const = 0;
    virtual const std::string& Thumbnail() const = 0;
    virtual const std::string& PLUMO_PlayerId() const = 0;
    virtual EAccountType AccountType() const = 0;
    virtual FriendList AllFriends() const = 0;
    virtual FriendList AppFriends() const = 0;
    virtual FriendList NoAppFriends() const = 0;
};
}
