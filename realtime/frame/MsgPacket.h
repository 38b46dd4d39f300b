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
    std::optional<std::string> Statue; // references of the protocol, which this game leaves out
    std::optional<std::string> Index;
    std::string Topic; // empty if there is none, and so is the event
    std::string Event; // the name of an ENetEvent
    std::optional<MsgMap> Message;
};
}
