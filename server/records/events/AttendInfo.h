#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// The player's attendance card.
struct AttendInfo : Record<AttendInfo>
{
    RECORD_FIELD(std::string, attend_date);
    RECORD_FIELD(std::string, level);
    RECORD_FIELD(std::string, reward);    // Is 0 while none waits.
    RECORD_FIELD(std::string, completed); // Empty until the card is full.
};
}
