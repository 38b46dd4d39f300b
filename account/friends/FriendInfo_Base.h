#pragma once

#include "account/friends/IFriendInfo.h"

#include <string_view>

namespace game::QelAccount
{
class FriendInfo_Base : public IFriendInfo
{
public:
    FriendInfo_Base() = default;
    // The name loses its emoji.
    FriendInfo_Base(std::string id, std::string_view name, std::string picture, bool allowedMessage,
                    bool isAppFriend);

    const std::string& Id() const override { return user_id; }
    const std::string& Nickname() const override { return nickname; }
    const std::string& Thumbnail() const override { return thumbnail; }
    bool AllowedMessage() const override { return allowed_msg; }
    bool IsAppFriend() const override { return is_app_friend; }

    platform::JsonNode Serialize() const override;
    bool Deserialize(const platform::JsonNode& json) override;
    virtual std::string ToString() const;

protected:
    std::string user_id;
    std::string nickname;
    std::string thumbnail;
    bool allowed_msg = false;
    bool is_app_friend = false;
};
}
