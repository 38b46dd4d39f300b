#pragma once

#include "realtime/frame/MsgValue.h"

#include <optional>
#include <string>

namespace game
{
// One message of the realtime channel, in either direction. It travels as one binary websocket
// message that holds a MessagePack list of these five.
struct MsgPacket
{
    // References of the protocol, which this game leaves out.
    std::optional<std::string> Statue;
    std::optional<std::string> Index;
    std::string Topic; // Empty if there is none.
    std::string Event; // The name of an ENetEvent, or empty.
    std::optional<MsgMap> Message;
};
}
