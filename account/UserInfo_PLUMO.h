#pragma once

#include "account/IUserInfo.h"

namespace game::QelAccount
{
// A user who has signed in through the host platform.
class UserInfo_PLUMO final : public IUserInfo
{
public:
    UserInfo_PLUMO(std::string playerId, std::string memberKey)
        : _playerId(std::move(playerId)), _memberKey(std::move(memberKey))
    {
    }

    const std::string& PLUMO_PlayerId() const override { return _playerId; }
    const std::string& MemberKey() const { return _memberKey; }

private:
    std::string _playerId;
    std::string _memberKey;
};
}
