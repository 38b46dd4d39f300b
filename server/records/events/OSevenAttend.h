#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// The offer that rewards seven days of attendance.
struct OSevenAttend : Record<OSevenAttend>
{
    RECORD_FIELD(std::string, last_reward_level);
    RECORD_FIELD(std::string, last_rewarded); // In seconds since 1970.
};
}
