/*
 * Finds the first score row whose percent range holds the ratio, both ends included; null if none
 * does.
 */
#include "server/statics/versus/RoyalScoreRule.h"

#include "server/statics/Statics.h"

namespace game::ServerStatics
{
RowPtr<RoyalScoreRule> RoyalScoreRule::GetRuleByRankRatio(int ratio)
{
    return Statics::Instance().royal_score_rule.First(
        [&](const RoyalScoreRule& row) { return row.percent_min <= ratio && ratio <= row.percent_max; });
}
}
