#pragma once

#include "framework/core/time/ServerTime.h"
#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// A daily quest of the versus league.
struct RoyalQuest : Record<RoyalQuest>
{
    RECORD_FIELD(std::string, count);
    RECORD_FIELD(std::string, max_count);
    RECORD_FIELD(std::string, reward);  // Is "false" until it is claimed.
    RECORD_FIELD(std::string, created); // In seconds since 1970.

    enum class ERewardState
    {
        Disable,
        Available,
        Claimed,
    };

    void DecodeFromJson(const platform::JsonNode& inNode) override;

    // ---- What the texts said at the last decoding
    int Count() const { return _values.count; }
    int MaxCount() const { return _values.maxCount; }

    // ---- Given by the interface, not used by the game
    static RecordPtr<RoyalQuest> GetData(int64_t inQuestId); // May be null.
    int64_t Created() const { return _values.created; }
    ERewardState RewardState() const { return _values.rewardState; }
    ServerTime CreatedDateTime() const { return _values.day; } // The start of its day in UTC.
    ServerTime ExpiredDateTime() const { return _values.end; } // 15:00 of its day.
    int64_t Expired() const;                                   // The same in milliseconds since 1970.
    bool IsExpired() const { return _values.end < ServerTime::Now(); }

private:
    struct Values
    {
        int count = 0;
        int maxCount = 0;
        int64_t created = 0;
        ERewardState rewardState = ERewardState::Disable;
        ServerTime day;
        ServerTime end;
    };

    Values _values;
};
}
