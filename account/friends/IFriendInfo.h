#pragma once

#include <string>

namespace game::QelAccount
{
// A friend on a login platform.
class IFriendInfo
{
public:
    virtual ~IFriendInfo() = default;

    virtual const std::string& Id() const = 0;
    virtual const std::string& Nickname() const = 0;
    virtual bool AllowedMessage() const = 0; // he takes messages from games
};
}
