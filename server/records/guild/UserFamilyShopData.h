#pragma once

#include "framework/core/time/ServerTime.h"
#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// What the guild's shop offers the player. The stock is renewed twice a day.
struct UserFamilyShopData : Record<UserFamilyShopData>
{
    RECORD_FIELD(std::string, bought_slot);  // Ids separated by commas.
    RECORD_FIELD(std::string, merchandises); // Pairs of "goods:discount", separated by commas.
    RECORD_FIELD(std::string, created);

    void DecodeFromJson(const platform::JsonNode& inNode) override;

    void SetInitTime();                     // Lets the stock last until the next renewal.
    platform::TimeSpan GetLeftTime() const; // Below 0 once the stock is old, and before any decoding.
    bool IsBuy(int slotId) const;           // Also true for a slot that the table `family_shop` lacks.

private:
    ServerTime _expireTime;
};
}
