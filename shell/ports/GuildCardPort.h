#pragma once

#include "platform/device/Port.h"

#include <string>

namespace platform
{
class Behaviour;
}

namespace game
{
// A guild and its members, shown to whoever taps its name. The popup is the guilds' own.
class GuildCardPort : public platform::Port<GuildCardPort>
{
public:
    // Covers the screen while it is fetched. The caller hears of the end unless he is gone.
    virtual void Show(platform::Behaviour& caller, const std::string& guildId, std::function<void()> ended)
    {
        ended();
    }
};
}
