#pragma once

#include <string>

namespace game::QelAccount
{
// A user of a login platform.
class IUserInfo
{
public:
    virtual ~IUserInfo() = default;

    // His id as a player of the host platform; may be empty.
    virtual const std::string& PLUMO_PlayerId() const = 0;
};
}
