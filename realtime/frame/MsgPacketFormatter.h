#pragma once

#include "realtime/frame/MsgPacket.h"

#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

namespace game
{
struct MsgPacketError : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

// Frames as bytes, and back.
namespace MsgPacketFormatter
{
// Larger payloads are refused. A value may take a single byte in the frame.
constexpr int MAX_DEPTH = 32;
constexpr int MAX_VALUES = 200'000;

std::string Serialize(const MsgPacket& packet);
// None for a single nil. Throws MsgPacketError for all else that is no frame. What follows the frame
// is ignored.
std::optional<MsgPacket> Deserialize(std::string_view bytes);
}
}
