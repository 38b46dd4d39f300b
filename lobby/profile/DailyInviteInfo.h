#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace game
{
// How many invitations this device has sent on one of the server's days. As a text: "3:19000".
struct DailyInviteInfo
{
    int Count = 0;
    int64_t DayStamp = 0; // Days since 1970.

    std::string Serialize() const;
    // Reads what was sent today, which is nothing if the text tells of another day.
    static DailyInviteInfo Deserialize(std::string_view text);
};
}
