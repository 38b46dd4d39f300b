#pragma once

#include "framework/ui/ports/ItemTablePort.h"
#include "platform/data/NamedEnum.h"
#include "platform/draw/pictures/Sprite.h"

#include <functional>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace game
{
NAMED_ENUM(ERewardType, int32_t, UNKNOWN = -1, COIN = 1, CONTRIBUTION_POINT = 2, ITEM = 3, HEART = 5,
           EXTENDS_MAX = 11, REFILL = 12);

// A reward as the whole game hands it on. As a text it is "type:sub:count", and a list has commas
// between them: "1:0:100,3:3001:2" are 100 coins and two of item 3001.
struct RewardData
{
    static constexpr std::string_view ITEM_RESPIRCES_PATH = "Images/RewardIcon/";
    static constexpr std::string_view CUSTOMIZE_ITEM_RESPIRCES_PATH = "Images/CustomizeRewardIcon/";

    int32_t reward_type = 0;  // an ERewardType
    int32_t reward_count = 0; // Counts minutes for items that last a while.
    int32_t reward_sub = 0;   // The item's id.

    RewardData() = default;
    RewardData(ERewardType type, int32_t count, int32_t sub = 0)
        : reward_type(static_cast<int32_t>(type)), reward_count(count), reward_sub(sub)
    {
    }
    // What can't be read is 0; with fewer than three parts, all is.
    explicit RewardData(std::string_view text);
    bool operator==(const RewardData&) const = default;

    void Clear() { *this = {}; }
    bool isNoData() const { return *this == RewardData(); }

    // ---- Texts for the server and the tables
    std::string GetRewardString() const;
    // `inIsZeroExcetion` leaves out what has no count.
    static std::vector<RewardData> ParseItemIDs(std::string_view item_ids, bool inIsZeroExcetion);
    // What the server has granted. It stops before an answer once there are so many, and so may give
    // more than that.
    static std::vector<RewardData> GetRewardDataToServer(int inMaxCount);

    // ---- For the player
    std::string name() const;
    std::string strCount() const;  // "2개를", for Korean sentences
    std::string limitTime() const; // Hours, or minutes below one; empty for what doesn't run out.
    std::vector<std::string> GetSpriteNames() const;
    platform::Sprite GetSpriteImage() const;

    // ---- Items by their ids
    bool IsItemReward() const { return reward_type == static_cast<int32_t>(ERewardType::ITEM); }
    std::optional<ItemTablePort::Item> GetItem() const { return ItemTablePort::Current().Find(reward_sub); }
    bool IsInfiniteItem() const; // True if it lasts for a while, without being used up.
    bool IsCustomizeFrame() const { return IsKnownItem(10001, 10998); }
    bool IsCustomizeBallon() const { return IsKnownItem(11001, 11998); }
    bool IsCustomizeName() const { return IsKnownItem(12001, 12998); }
    bool IsFamBadge() const { return IsKnownItem(13001, 13998); }

    // ---- Given by the interface, not used by the game
    static std::string GetRewardDataString(std::span<const RewardData> rewards);
    std::string GetItemTitle() const; // Name and count.

private:
    bool IsKnownItem(int32_t first, int32_t last) const
    {
        return reward_sub >= first && reward_sub <= last && GetItem();
    }
    std::string ItemSpriteName() const;
};
}
