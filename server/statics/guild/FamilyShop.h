#pragma once

#include "framework/ui/rewards/RewardData.h"
#include "server/statics/guild/FamilyShopSlotData.h"
#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
enum class EFamShopAttr
{
    coin = static_cast<int>(ERewardType::COIN),
    CP = static_cast<int>(ERewardType::CONTRIBUTION_POINT),
};

// Goods of the guild's shop.
struct FamilyShop : StaticRow<FamilyShop>
{
    KEY_COLUMN(int, id);
    COLUMN(std::string, shop);
    COLUMN(int, level);
    COLUMN(std::string, cost); // One reward, whose type is the currency.
    COLUMN(std::string, item_ids);
    COLUMN(int, limit);
    COLUMN(int, rate);

    RewardData ParsedCost() const { return RewardData(cost); }

    // Draws a new offer: for each slot a currency by its weights, then any of its goods in that currency.
    static RowList<FamilyShop> GetAvailableShopData(const RowList<FamilyShopSlotData>& slots);
    // Goods 1 stand in where the slot has none in that currency.
    static RowList<FamilyShop> GetShopDataByAttr(EFamShopAttr currency, const FamilyShopSlotData& slot);
};
}
