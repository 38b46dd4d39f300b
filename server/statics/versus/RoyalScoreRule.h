#pragma once

#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// The league points for finishing a versus game within a range of places.
struct RoyalScoreRule : StaticRow<RoyalScoreRule>
{
    KEY_COLUMN(int, id);
    COLUMN(int, percent_min);
    COLUMN(int, percent_max);
    COLUMN(int, score);

    // Finds the rule for a place in percent of the players: the first of 20 has 5, the last 100.
    static RowPtr<RoyalScoreRule> GetRuleByRankRatio(int ratio);
};
}
