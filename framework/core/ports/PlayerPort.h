#pragma once

#include "platform/device/Port.h"

#include <string>

namespace game
{
// Who plays. All is empty before the login.
class PlayerPort : public platform::Port<PlayerPort>
{
public:
    virtual std::string UserId() const { return {}; }
    virtual std::string Nickname() const { return {}; }
    virtual std::string ProfileName() const { return {}; }
    virtual std::string GuildName() const { return {}; }
};
}
