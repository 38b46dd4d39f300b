#pragma once

#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// An ad, and where, to whom and how often it is offered.
struct Advertisement : StaticRow<Advertisement>
{
    KEY_COLUMN(int, id);
    COLUMN(int, type); // A rewarded video if 1 or 2, an interstitial if 3.
    COLUMN(int, placement);
    COLUMN(int, tier);
    COLUMN(std::string, item_ids);
    COLUMN(int, percent); // The chance to be offered.
    COLUMN(int, max_view_count);
    COLUMN(int, view_cool_time);      // Seconds of rest after a view.
    COLUMN(int, ui_appear_cool_time); // Seconds of rest after an offer.
    COLUMN(int, enable);              // Offered only if 1.
};
}
