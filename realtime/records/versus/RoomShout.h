#pragma once

#include "realtime/frame/MsgValue.h"

#include <cstdint>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>

namespace game
{
// How a room begins what it tells of a game. Name and body mean nothing to the game, but a shout without
// them isn't whole.
struct RoomShout
{
    // None for one of another type, too.
    static std::optional<RoomShout> Read(const MsgMap& payload,
                                         std::initializer_list<std::string_view> types);

    std::string type;
    std::string name;
    std::string body;
    int64_t time = 0; // By the server's clock, in milliseconds since 1970.
};
}
