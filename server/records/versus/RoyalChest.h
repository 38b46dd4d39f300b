#pragma once

#include "framework/core/time/ServerTime.h"
#include "platform/data/NamedEnum.h"
#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// A chest of the versus league. Its key in the set is the name of its type.
struct RoyalChest : Record<RoyalChest>
{
    RECORD_FIELD(std::string, count);       // The chest's progress.
    RECORD_FIELD(std::string, rewarded);    // In seconds since 1970.
    RECORD_FIELD(std::string, initialized); // When it began to open, in seconds since 1970.
    RECORD_FIELD(std::string, ready);
    RECORD_FIELD(std::string, created); // A day, as "20210310".

    static constexpr int CHEST_REWARD_MAX_COUNT = 3;
    NAMED_MEMBER_ENUM(EType, int, silver, gold, platinum);

    // The rules of all chests. Each but the price stays as the table `systems` had it when first asked for.
    struct Static
    {
        static int RoyalChestTime(EType inChestType);       // The minutes that it takes to open.
        static int RoyalChestTimeCost(int inRemainMinutes); // The coins that skip them.
        static int RoyalChestCount(EType inChestType);      // The progress that it needs.
    };

    void DecodeFromJson(const platform::JsonNode& inNode) override;

    // ---- The last that could be read of each text
    int Count() const { return _values.count; }
    ServerTime Rewarded() const { return _values.rewarded; }
    ServerTime Initialized() const { return _values.initialized; }
    bool Ready() const { return _values.ready; }

private:
    struct Values
    {
        int count = 0;
        ServerTime rewarded = ServerTime::UNIX_EPOCH;
        ServerTime initialized = ServerTime::UNIX_EPOCH;
        bool ready = false;
    };

    Values _values;
};
}
