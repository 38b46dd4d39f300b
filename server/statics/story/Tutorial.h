#pragma once

#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// When a tutorial starts and what finishing it brings.
struct Tutorial : StaticRow<Tutorial>
{
    KEY_COLUMN(int, id);
    COLUMN(int, type);                   // the kind of moment at which it starts
    COLUMN(int, sub_type);               // the number that goes with that, as a rule a stage
    COLUMN(std::string, clear_tutorial); // the tutorials that are done with it
    COLUMN(std::string, item_ids);       // "-" for no reward
    COLUMN(int, skip);                   // it may be skipped when 1
    COLUMN(int, tip);                    // shown while that stage loads, -1 for none
};
}
