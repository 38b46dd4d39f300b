#pragma once

#include "realtime/frame/MsgPacket.h"

#include <cstdint>
#include <string>
#include <string_view>

// Lenient reading of payloads. Nothing here ever fails: what is absent, nil, a list or a map reads as
// the default. Numbers may come as numbers of any width or as texts.
namespace game::PacketMessageExtension
{
std::string GetString(const MsgMap& payload, std::string_view key, std::string_view defaultValue = {});
// The default for an empty text, too, but 0 for one that is no number.
int64_t GetLong(const MsgMap& payload, std::string_view key, int64_t defaultValue = 0);
int32_t GetInt(const MsgMap& payload, std::string_view key, int32_t defaultValue = 0);
// The default for whatever is no truth value.
bool GetBool(const MsgMap& payload, std::string_view key, bool defaultValue = false);
// None unless it is a list, or a map.
const MsgList* GetArray(const MsgMap& payload, std::string_view key);
const MsgMap* GetMap(const MsgMap& payload, std::string_view key);

// ---- Given by the interface, not used by the game
// For logs.
std::string ToFlatString(const MsgValue& value);
std::string ToLogString(const MsgPacket& packet);
}
