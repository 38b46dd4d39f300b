#pragma once

#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// A task to be done within some time, and its rewards.
struct TimeMission : StaticRow<TimeMission>
{
    KEY_COLUMN(int, id);
    COLUMN(std::string, type);
    COLUMN(std::string, title);
    COLUMN(int, action_type);
    COLUMN(int, count_min);
    COLUMN(int, count_max);
    COLUMN(int, count_gap);
    COLUMN(std::string, reward_items);
    COLUMN(std::string, reward_probs);
    COLUMN(int, reward_probs_sum);
    COLUMN(int, reward_cash);
};
}
