/*
 * Fills a package cell from its payment and the package row that the payment names. OnCreated
 * makes the slots once; each ResetData empties them and hands them out again, one for each item. A
 * slot's active flag is the only record of whether it is taken.
 */
#include "lobby/shop/cells/ShopPackageCellBase.h"

#include "framework/core/text/ProjectExtensions.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/statics/Statics.h"
#include "shell/shop/Purchase.h"

namespace game
{
using namespace platform;
using ProjectExtensions::Locale;

FIELDS(ShopPackageCellBase, TXT_PackageName, TXT_CoinCnt, TXT_Limit, TXT_Price, OBJ_Item, IMG_LimitItem,
       ANI_Pakcage)

namespace
{
// Answers the given object itself, followed by copies under the same parent: a count of 6 adds 5
// copies.
std::vector<Ref<Object>> Multiply(Object& first, size_t count)
{
    std::vector<Ref<Object>> slots{&first};
    while (slots.size() < count)
        slots.emplace_back(&Clone(first, first.Parent()));
    return slots;
}

// Shows the next free slot. Answers none when all are taken.
Object* TakeSlot(const std::vector<Ref<Object>>& slots)
{
    // Tests the slot's own flag, so a hidden parent does not make a taken slot look free.
    const auto free =
        std::ranges::find_if(slots, [](const Ref<Object>& slot) { return !slot->IsActiveSelf(); });
    if (free == slots.end())
        return nullptr;
    (*free)->SetActive(true);
    return free->Get();
}
}

void ShopPackageCellBase::OnCreated()
{
    ShopItemCell::OnCreated();
    // Has to happen before the first ResetData, since without slots no item would be shown.
    _itemList = Multiply(*OBJ_Item, MAX_REWARD_ITEM);
    _limitItemList = Multiply(*IMG_LimitItem, MAX_REWARD_LIMIT_ITEM);
}

void ShopPackageCellBase::ResetData(PageShop& inPage, int inIndex)
{
    ShopItemCell::ResetData(inPage, inIndex);
    // Frees all slots. Without this, items of the previous package would stay and leave no room
    // for the new ones.
    for (const Slots* slots : {&_itemList, &_limitItemList})
    {
        for (const Ref<Object>& slot : *slots)
            slot->SetActive(false);
    }
    TXT_Limit->GetObject().SetActive(false);
    TXT_Price->text = Purchase::PriceText(_paymentData->price);
    TXT_CoinCnt->text = std::to_string(_paymentData->count);

    // Price and coins come from the payment, so they are shown even if the package row is missing.
    // Name, picture and items need the row.
    _packageData = Statics::Instance().item_package.Find(_paymentData->item_package_id);
    TXT_PackageName->text = _packageData ? Locale(_packageData->name) : "";
    ANI_Pakcage->GetObject().SetActive(_packageData != nullptr);
    if (!_packageData)
        return;
    ANI_Pakcage->Play(_packageData->resource_name, true);
    for (const RewardData& reward : RewardData::ParseItemIDs(_packageData->item_ids, false))
    {
        // ShowApart shows the item itself when it answers true, so such an item takes no slot.
        if (reward.IsItemReward() && !ShowApart(reward))
            ShowItem(reward);
    }
}

void ShopPackageCellBase::ShowItem(const RewardData& item)
{
    // Timed items and counted items have separate slots. Items beyond 3 timed or 6 counted ones
    // are left out.
    Object* slot = TakeSlot(item.IsInfiniteItem() ? _limitItemList : _itemList);
    if (!slot)
        return;
    if (item.IsInfiniteItem())
    {
        slot->Get<Picture>()->sprite = item.GetSpriteImage();
        TXT_Limit->GetObject().SetActive(true);
        // All timed slots share this label, so the last one placed sets the time.
        TXT_Limit->text = Locale("PRODUCT_LIMIT_TIME", item.limitTime());
        return;
    }
    slot->Find("IconItem")->Get<Picture>()->sprite = item.GetSpriteImage();
    slot->Find("TextCnt")->Get<Label>()->text = std::to_string(item.reward_count);
}
}
