#pragma once

#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// What a guild gets for its place in a ranking.
struct FamilyRankingReward : StaticRow<FamilyRankingReward>
{
    KEY_COLUMN(int, id);
    COLUMN(int, type); // The kind of ranking.
    COLUMN(int, rank_num);
    COLUMN(std::string, item_ids);

    // ---- Given by the interface, not used by the game
    static RowMap<FamilyRankingReward> GetRewardDicByType(int type); // Keyed by rank.
};
}
