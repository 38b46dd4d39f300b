#pragma once

#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// A bag of coins that a player buys to share in the guild.
struct Pocket : StaticRow<Pocket>
{
    KEY_COLUMN(int, id);
    COLUMN(int, item_id);      // The item that it is while the player owns it.
    COLUMN(std::string, name); // A locale key.
    COLUMN(std::string, img);
    COLUMN(int, reward_type);
    COLUMN(int, pocket_reward_num);
    COLUMN(int, pocket_reward_bonus);
    COLUMN(int, min_recipient_cnt);
    COLUMN(int, max_recipient_cnt);
};
}
