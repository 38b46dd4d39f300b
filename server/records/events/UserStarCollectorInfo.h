#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// The player in the event that collects stars.
struct UserStarCollectorInfo : Record<UserStarCollectorInfo>
{
    RECORD_FIELD(std::string, season);
    RECORD_FIELD(std::string, group_id);
    RECORD_FIELD(std::string, start_stage);
    RECORD_FIELD(std::string, current_stage);
    RECORD_FIELD(std::string, star);
    RECORD_FIELD(std::string, rank);
    RECORD_FIELD(std::string, created);  // A date.
    RECORD_FIELD(std::string, rewarded); // Empty until the reward is taken.
};
}
