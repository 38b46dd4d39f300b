#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// A guild in the ranking of guilds.
struct FamilyRankingInfo : Record<FamilyRankingInfo>
{
    RECORD_FIELD(std::string, family_info_id);
    RECORD_FIELD(std::string, stage); // Guilds are ranked by it.
    RECORD_FIELD(std::string, updated);
};
}
