#pragma once

#include "realtime/records/versus/WSBlitzGameData.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

namespace game
{
// A player's row in the ranking of the room. Rows are kept by BlitzManager, which numbers them anew after
// every change: whose time ends last is the first.
struct RankingData
{
    explicit RankingData(std::string userId) : UserId(std::move(userId)) {}

    RankingData& SetRanking(int place);
    RankingData& SetLeaveTime(int64_t time); // Only the first time counts.

    WSBlitzGameData::UserDataPtr UserData() const; // None for who isn't in the room's records.
    int64_t GetCompleteTime() const;               // When his game ended, or will end.
    // In seconds. The winner has time left when all others are out; it doesn't count.
    int GetPlayTime() const; // Rounded up.
    float GetPlayTime_float() const;
    // What his place changes of his score in the league; none if no rule covers it.
    std::optional<int> WillChangeRoyalGradeScore() const;

    std::string UserId;
    int Ranking = 30;       // Until he has a place he stands after all others.
    int64_t LeaveTime = -1; // Milliseconds since 1970 by the server's clock; -1 for who hasn't left.
};
using RankingDataPtr = std::shared_ptr<RankingData>;
}
