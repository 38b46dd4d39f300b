#pragma once

#include "framework/ui/rewards/RewardData.h"
#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// A card of the daily attendance, or a day of the attendance event.
struct AttendRewardS2 : StaticRow<AttendRewardS2>
{
    KEY_COLUMN(int, id);
    COLUMN(int, attend_type);  // DAILY, or the event's kind.
    COLUMN(int, attend_group); // The card's level, or the day.
    COLUMN(int, group_type);
    COLUMN(std::string, card_item_ids);

    static constexpr int DAILY = 1;

    // Any of the daily cards of that level.
    static RowPtr<AttendRewardS2> GetAttendDataByGroup(int group);
    // The rewards of one card from each level.
    static std::vector<RewardData> GetAttendData();
    static RowMap<AttendRewardS2> GetAttendReward(int attendType); // Keyed by group.
};
}
