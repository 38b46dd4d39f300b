#pragma once

#include "framework/ui/rewards/RewardData.h"
#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// What a guild of one level may do and gets. Levels run from 1 without gaps.
struct FamilyLevel : StaticRow<FamilyLevel>
{
    KEY_COLUMN(int, level);
    COLUMN(int, exp);
    COLUMN(int, max_exp);
    COLUMN(int, max_member_cnt);
    COLUMN(int, attend_contribution_point);
    COLUMN(int, max_sub_master_cnt);
    COLUMN(std::string, attend_reward);
    COLUMN(std::string, donation_reward);

    static RowPtr<FamilyLevel> GetFamilyLevelData(int level);
    static int GetMaxLevel();

    // ---- 0 for a level without a row
    static int GetMaxExpByLevel(int level);
    static int GetAttendRewardByType(int level, ERewardType type);
    static int GetDonationRewardByType(int level, ERewardType type);
};
}
