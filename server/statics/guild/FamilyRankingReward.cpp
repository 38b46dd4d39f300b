/*
 * Gathers the rewards of one kind of ranking and keys them by rank_num instead of their id.
 */
#include "server/statics/guild/FamilyRankingReward.h"

#include "server/statics/Statics.h"

namespace game::ServerStatics
{
RowMap<FamilyRankingReward> FamilyRankingReward::GetRewardDicByType(int type)
{
    return Statics::Instance().family_ranking_reward.By(
        &FamilyRankingReward::rank_num, [&](const FamilyRankingReward& row) { return row.type == type; });
}
}
