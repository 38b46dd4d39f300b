#pragma once

#include "server/records/base/OfUser.h"
#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// A member of the player's group in the event that collects stars.
struct GroupStarCollectorInfo : Record<GroupStarCollectorInfo>, OfUser
{
    RECORD_FIELD(std::string, season);
    RECORD_FIELD(std::string, group_id);
    RECORD_FIELD(std::string, start_stage);
    RECORD_FIELD(std::string, current_stage);
    RECORD_FIELD(std::string, star);
    RECORD_FIELD(std::string, rank);
    RECORD_FIELD(std::string, created); // A number that breaks a tie if nothing else does.
    RECORD_FIELD(std::string, updated);
    RECORD_FIELD(std::string, family_info_id);
};
}
