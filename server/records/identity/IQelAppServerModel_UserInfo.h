#pragma once

#include <string>

namespace game
{
// What start-up and the account read of the player's user record.
class IQelAppServerModel_UserInfo
{
public:
    virtual ~IQelAppServerModel_UserInfo() = default;

    virtual const std::string& Id() const = 0;
    virtual const std::string& DeviceId() const = 0;
    // A user with "9" is banned, one with "6" is being deleted.
    virtual const std::string& Status() const = 0;
    virtual const std::string& Updated() const = 0;
};
}
