/*
 * Reads the opening fields common to what a room tells of a game, and gives them only if the type
 * is one the caller asked for and nothing is lacking.
 */
#include "realtime/records/versus/RoomShout.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "realtime/frame/PacketMessageExtension.h"

#include <algorithm>

namespace game
{
using namespace PacketMessageExtension;
using QelExtensionMethod::IsNullOrEmpty;

std::optional<RoomShout> RoomShout::Read(const MsgMap& payload, std::initializer_list<std::string_view> types)
{
    // The fields must be named in the order in which the struct declares them. A missing time
    // becomes -1.
    const RoomShout shout{.type = GetString(payload, "m_type"),
                          .name = GetString(payload, "name"),
                          .body = GetString(payload, "body"),
                          .time = GetLong(payload, "tm", -1)};
    // An empty list of types accepts nothing.
    const bool isAsked = std::ranges::find(types, shout.type) != types.end();
    // A time of 0 passes, while the -1 of a missing one doesn't.
    const bool isWhole = !IsNullOrEmpty(shout.name) && !IsNullOrEmpty(shout.body) && shout.time >= 0;
    return isAsked && isWhole ? std::optional(shout) : std::nullopt;
}
}
