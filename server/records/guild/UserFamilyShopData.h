#pragma once

#include "framework/core/time/ServerTime.h"
#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// What the guild's shop offers the player. The stock is renewed twice a day.
struct UserFamilyShopData : Record<UserFamilyShopData>
{
    RECORD_FIELD(std::string, bought_slot);  // with commas between them
    RECORD_FIELD(std::string, merchandises); // "goods:discount", with commas between them
    RECORD_FIELD(std::string, created);

    void DecodeFromJson(const platform::JsonNode& inNode) override;

    void SetInitTime();                     // the stock lasts until the next renewal from now
    platform::TimeSpan GetLeftTime() const; // below 0 after that, and before any decoding
    bool IsBuy(int slotId) const;           // also for what the table `family_shop` lacks

private:
    ServerTime _expireTime;
};
}
