#pragma once

#include "account/friends/IFriendInfo.h"

namespace game::QelAccount
{
// A friend on the host platform.
class FriendInfo_PLUMO final : public IFriendInfo
{
public:
    FriendInfo_PLUMO(std::string id, std::string nickname, bool allowedMessage)
        : _id(std::move(id)), _nickname(std::move(nickname)), _allowedMessage(allowedMessage)
    {
    }

    const std::string& Id() const override { return _id; }
    const std::string& Nickname() const override { return _nickname; }
    bool AllowedMessage() const override { return _allowedMessage; }

private:
    std::string _id;
    std::string _nickname;
    bool _allowedMessage;
};
}
