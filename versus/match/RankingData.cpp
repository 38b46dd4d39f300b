/*
 * Works out from one row of the ranking when a player's game ended, how long it lasted and what
 * his place does to his league score, with the match's times taken from BlitzManager.
 */
#include "versus/match/RankingData.h"

#include "server/statics/versus/RoyalScoreRule.h"
#include "versus/match/BlitzManager.h"

#include <algorithm>
#include <cmath>

namespace game
{
RankingData& RankingData::SetRanking(int place)
{
    Ranking = place;
    return *this;
}

RankingData& RankingData::SetLeaveTime(int64_t time)
{
    if (LeaveTime < 1)
        LeaveTime = time;
    return *this;
}

WSBlitzGameData::UserDataPtr RankingData::UserData() const
{
    return BlitzManager::Instance().UserData(UserId);
}

int64_t RankingData::GetCompleteTime() const
{
    if (LeaveTime > 0)
        return LeaveTime;
    // Without a record his end is the start of the match, which makes his play time 0.
    const auto user = UserData();
    return user ? user->until_tm : BlitzManager::Instance().BlitzStartTimestamp();
}

int RankingData::GetPlayTime() const
{
    return static_cast<int>(std::ceil(GetPlayTime_float()));
}

float RankingData::GetPlayTime_float() const
{
    const BlitzManager& match = BlitzManager::Instance();
    const int64_t end = GetCompleteTime();
    // Started at 1000, his end at 91000, match over at 61500: 60500 ms count, so 60.5 seconds, or
    // 61 rounded up.
    const int64_t played =
        std::min(end, match.BlitzEndTimestamp().value_or(end)) - match.BlitzStartTimestamp();
    return static_cast<float>(played) / 1000;
}

std::optional<int> RankingData::WillChangeRoyalGradeScore() const
{
    const int players = BlitzManager::Instance().RankingCount();
    if (players == 0)
        return std::nullopt;
    // A whole percentage, rounded down: place 7 of 30 gives 700 / 30 = 23.
    const auto rule = ServerStatics::RoyalScoreRule::GetRuleByRankRatio(Ranking * 100 / players);
    return rule ? std::optional(rule->score) : std::nullopt;
}
}
