#pragma once

#include "platform/device/Port.h"

#include <optional>
#include <string>

namespace game
{
// The guild's chat, which is held over the channel.
class GuildChannelPort : public platform::Port<GuildChannelPort>
{
public:
    // The servers can't be reached.
    virtual void Disconnect() {}
    // None unless he was seen in the chat.
    virtual std::optional<std::string> ProfileName(const std::string& userId) const { return std::nullopt; }
};
}
