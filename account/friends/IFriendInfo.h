#pragma once

#include <memory>
#include <string>
#include <vector>

namespace platform
{
class JsonNode;
}

namespace game::QelAccount
{
// A friend on a login platform.
class IFriendInfo
{
public:
    virtual ~IFriendInfo() = default;

    virtual const std::string& Id() const = 0;
    virtual const std::string& Nickname() const = 0;
    virtual const std::string& Thumbnail() const = 0; // The address of his picture.
    virtual bool AllowedMessage() const = 0;          // He takes messages from games.
    virtual bool IsAppFriend() const = 0;             // He plays this game.

    virtual platform::JsonNode Serialize() const = 0;
    virtual bool Deserialize(const platform::JsonNode& json) = 0; // Changes nothing if a member is missing.
};

using FriendPtr = std::shared_ptr<const IFriendInfo>;
using FriendList = std::vector<FriendPtr>;
}
