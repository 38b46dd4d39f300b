#pragma once

#include "framework/ui/rewards/RewardData.h"
#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// Something that the last call has granted.
struct Reward : Record<Reward>
{
    RECORD_FIELD(std::string, item_ids); // A text of rewards.
    RECORD_FIELD(std::string, reason);

    // ---- The first of the rewards, read when the record is decoded
    ERewardType type = ERewardType::UNKNOWN;
    int subType = 0;
    int count = 0;
    bool isParsed = false;

    void DecodeFromJson(const platform::JsonNode& inNode) override;

    // Shows all that the model holds, one popup after the other, and takes them out of it.
    static void ShopPopupReward(const std::string& inTitle);
};
}
