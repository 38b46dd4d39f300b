#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// The player's guild in the ranking of guilds.
struct UserFamilyRankingInfo : Record<UserFamilyRankingInfo>
{
    RECORD_FIELD(std::string, stage);
    RECORD_FIELD(std::string, rank);
    RECORD_FIELD(std::string, total_count);
    RECORD_FIELD(std::string, updated);
};
}
