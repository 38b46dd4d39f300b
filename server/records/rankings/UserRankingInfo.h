#pragma once

#include "server/records/base/Record.h"
#include "server/records/guild/FamilyValue.h"

namespace game::ServerDatas
{
// The player's own place in the ranking of stages.
struct UserRankingInfo : Record<UserRankingInfo>
{
    RECORD_FIELD(std::string, stage);
    RECORD_FIELD(std::string, top_league_stage);
    RECORD_FIELD(std::string, rank);
    RECORD_FIELD(std::string, total_count);

    // His guild as it was when first asked for; none while he has none.
    std::optional<FamilyValue> FamilyInfoData();

private:
    std::optional<FamilyValue> _familyInfoData;
};
}
