/*
 * Chooses attendance cards from the shared table. GetAttendData takes the levels from
 * GetAttendReward, then has GetAttendDataByGroup draw one card for each and joins their rewards.
 */
#include "server/statics/events/AttendRewardS2.h"

#include "platform/time/PhoneTime.h"
#include "platform/time/Random.h"
#include "server/statics/Statics.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"

namespace game::ServerStatics
{
RowPtr<AttendRewardS2> AttendRewardS2::GetAttendDataByGroup(int group)
{
    const auto cards = Statics::Instance().attend_reward_s2.Where(
        [&](const AttendRewardS2& row) { return row.attend_type == DAILY && row.attend_group == group; });
    // An empty group has to leave here, as there would be no index to draw.
    if (cards.empty())
        return nullptr;
    // Seeded anew from the clock on each call, so calls within the same millisecond use the same
    // seed.
    platform::Generator generator(platform::PhoneTime::Now().Utc().Millisecond());
    return cards[generator.Range(0, static_cast<int>(cards.size()))];
}

std::vector<RewardData> AttendRewardS2::GetAttendData()
{
    // Passes 3 as the fallback; with that limit, groups 0 and 4 are left out.
    const int highest = Systems::GetValue(ESystem::ATTEND_LEVEL_MAX, 3);
    std::vector<int> groups;
    for (const auto& [group, card] : GetAttendReward(DAILY))
        if (group >= 1 && group <= highest)
            groups.push_back(group);
    // Puts the rewards in order of level, whatever order the map has.
    std::ranges::sort(groups);

    std::vector<RewardData> rewards;
    // These groups come from daily rows of the same table, so each draw finds a card and the
    // pointer can't be null. Groups of another type would break that.
    for (const int group : groups)
        std::ranges::copy(RewardData::ParseItemIDs(GetAttendDataByGroup(group)->card_item_ids, false),
                          std::back_inserter(rewards));
    return rewards;
}

RowMap<AttendRewardS2> AttendRewardS2::GetAttendReward(int attendType)
{
    return Statics::Instance().attend_reward_s2.By(&AttendRewardS2::attend_group,
                                                   [&](const AttendRewardS2& row)
                                                   { return row.attend_type == attendType; });
}
}
