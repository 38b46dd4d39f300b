#pragma once

#include "platform/data/TimeSpan.h"
#include "server/records/base/Record.h"

namespace game
{
struct RewardData;
}

namespace game::ServerDatas
{
// Something that the player owns: so many of it, or as many as he likes for a while.
struct AdventureItem : Record<AdventureItem>
{
    RECORD_FIELD(int64_t, count);
    RECORD_FIELD(int, item_id);      // An EItemType.
    RECORD_FIELD(double, expire_at); // In milliseconds since 1970.

    // The counts of continue tickets and boost chips are shown at once.
    void DecodeFromJson(const platform::JsonNode& inNode) override;

    platform::TimeSpan GetRemainTime() const;

    // ---- The player's items
    static int64_t CountOf(int inId);
    // Finds only an item that lasts for a while and has not run out.
    static RecordPtr<AdventureItem> TryGetItemById(int inId);
    // What he has to dress his profile with, as a text of rewards.
    static std::string GetCustomItemIds();

    // The unlimited kind of an item that is brought into a stage.
    static int GetInfinityId(int inId);
    // One of each, in the order of their ids: "3:10002:1,3:12002:1".
    static std::string AsRewards(std::vector<std::string> ids);

    // ---- Given by the interface, not used by the game
    static bool IsInfiniteItem(const RewardData& inReward);
};
}
