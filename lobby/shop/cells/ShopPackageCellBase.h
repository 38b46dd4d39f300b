#pragma once

#include "framework/ui/rewards/RewardData.h"
#include "lobby/shop/cells/ShopItemCell.h"
#include "server/statics/shop/ItemPackage.h"

namespace platform
{
class Label;
class Skeleton;
}

namespace game
{
// What both kinds of packages show: name, picture, coins, price, and slots for their items.
class ShopPackageCellBase : public ShopItemCell
{
public:
    static constexpr size_t MAX_REWARD_ITEM = 6;
    static constexpr size_t MAX_REWARD_LIMIT_ITEM = 3;

    void ResetData(PageShop& inPage, int inIndex) override;
    void OnCreated() override;

protected:
    // True for an item that the cell shows outside the slots.
    virtual bool ShowApart(const RewardData& item) { return false; }

    ServerStatics::RowPtr<ServerStatics::ItemPackage> _packageData; // None if its row is missing.

private:
    using Slots = std::vector<platform::Ref<platform::Object>>;

    void ShowItem(const RewardData& item);

    platform::Ref<platform::Label> TXT_PackageName;
    platform::Ref<platform::Label> TXT_CoinCnt;
    platform::Ref<platform::Label> TXT_Limit;
    platform::Ref<platform::Label> TXT_Price;
    platform::Ref<platform::Object> OBJ_Item; // The first slot, of which the others are copies.
    platform::Ref<platform::Object> IMG_LimitItem;
    platform::Ref<platform::Skeleton> ANI_Pakcage;
    Slots _itemList;
    Slots _limitItemList;
};
}
