#pragma once

#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// When a tutorial starts and what finishing it brings.
struct Tutorial : StaticRow<Tutorial>
{
    KEY_COLUMN(int, id);
    COLUMN(int, type);                   // The kind of moment at which it starts.
    COLUMN(int, sub_type);               // The number that goes with that, as a rule a stage.
    COLUMN(std::string, clear_tutorial); // The tutorials that are done with it.
    COLUMN(std::string, item_ids);       // Is "-" for no reward.
    COLUMN(int, skip);                   // May be skipped if 1.
    COLUMN(int, tip);                    // Shown while that stage loads, -1 for none.

    bool HasReward() const { return !item_ids.empty() && item_ids != "-"; }
};
}
