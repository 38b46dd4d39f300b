#pragma once

#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// A place on the shelf of the guild's shop.
struct FamilyShopSlotData : StaticRow<FamilyShopSlotData>
{
    KEY_COLUMN(int, id);
    COLUMN(int, unlock_level);
    COLUMN(int, discount_rate_min); // percent
    COLUMN(int, discount_rate_max);
    COLUMN(std::string, cost_type_rate); // The weights of points and of coins: "7:3".
    COLUMN(std::string, item_pocket);    // The goods that may lie there.

    // All of them, the locked ones too; none for a player without a guild.
    static std::optional<RowList<FamilyShopSlotData>> GetSlotList();
};
}
