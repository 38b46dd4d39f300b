#pragma once

#include "server/records/base/OfUser.h"
#include "server/records/base/Record.h"
#include "server/records/guild/FamilyValue.h"

namespace game::ServerDatas
{
// A player in the ranking of stages.
struct RankingInfo : Record<RankingInfo>, OfUser
{
    RECORD_FIELD(std::string, stage);
    RECORD_FIELD(std::string, top_league_stage);
    RECORD_FIELD(std::string, updated);
    RECORD_FIELD(std::string, family_info_id);

    // ---- Given by the interface, not used by the game
    // His guild as it was when first found; none while the model doesn't know it.
    std::optional<FamilyValue> FamilyInfoData();

private:
    std::optional<FamilyValue> _familyInfoData;
};
}
