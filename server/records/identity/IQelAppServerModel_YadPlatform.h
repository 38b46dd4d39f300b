#pragma once

#include <string>

namespace game
{
// What start-up and the account read of a link to a login platform.
class IQelAppServerModel_YadPlatform
{
public:
    virtual ~IQelAppServerModel_YadPlatform() = default;

    virtual const std::string& ServerPId() const = 0;  // The player's id on the game server.
    virtual const std::string& Platform() const = 0;   // The platform's name.
    virtual const std::string& PlatformId() const = 0; // The player's id on the platform.
};
}
