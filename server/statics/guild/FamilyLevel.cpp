/*
 * Answers questions about a guild level from its row, and gives 0 where the level has no row or
 * its reward text lacks the type asked for.
 */
#include "server/statics/guild/FamilyLevel.h"

#include "server/statics/Statics.h"

namespace game::ServerStatics
{
namespace
{
int CountOf(ERewardType type, std::string_view rewards)
{
    // The first entry of the type decides: entries of 5 and 3 give 5, not 8.
    for (const RewardData& reward : RewardData::ParseItemIDs(rewards, false))
        if (reward.reward_type == static_cast<int32_t>(type))
            return reward.reward_count;
    return 0;
}
}

RowPtr<FamilyLevel> FamilyLevel::GetFamilyLevelData(int level)
{
    return Statics::Instance().family_level.Find(level);
}

int FamilyLevel::GetMaxLevel()
{
    // The count equals the top level only while levels start at 1 without gaps.
    return Statics::Instance().family_level.Count();
}

int FamilyLevel::GetMaxExpByLevel(int level)
{
    const auto row = GetFamilyLevelData(level);
    return row ? row->max_exp : 0;
}

int FamilyLevel::GetAttendRewardByType(int level, ERewardType type)
{
    const auto row = GetFamilyLevelData(level);
    return row ? CountOf(type, row->attend_reward) : 0;
}

int FamilyLevel::GetDonationRewardByType(int level, ERewardType type)
{
    const auto row = GetFamilyLevelData(level);
    return row ? CountOf(type, row->donation_reward) : 0;
}
}
