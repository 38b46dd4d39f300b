#pragma once

#include "realtime/frame/MsgValue.h"
#include "realtime/records/WSPresenceUserData.h"

#include <optional>
#include <string>
#include <vector>

namespace game
{
// One member in a presence message.
struct PresenceEntry
{
    // `time` goes before the member's own, unless it is 0. None if what is said of him is no map; throws
    // std::runtime_error if nothing is.
    static std::optional<PresenceEntry> Read(const std::string& userId, const MsgValue& value, int64_t time,
                                             WSPresenceUserData::EType type);

    WSPresenceUserData member;
    std::vector<std::string> references; // One for each time that he is there.
};
}
