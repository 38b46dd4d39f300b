#pragma once

#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// What one step of an event brings.
struct EventReward : StaticRow<EventReward>
{
    KEY_COLUMN(int, id);
    COLUMN(int, event_id);
    COLUMN(int, grade); // The step: a rank, a level or a count.
    COLUMN(int, item_num);
    COLUMN(std::string, reward_items1);
    COLUMN(int, reward_cash);

    static RowMap<EventReward> GetRewardDicById(int eventId); // Keyed by grade.
};
}
