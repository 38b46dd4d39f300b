#pragma once

#include "framework/ui/lists/QELBaseTableViewCell.h"
#include "guild/shop/PopupFamShop.h"
#include "platform/draw/pictures/Sprite.h"

namespace platform
{
class Label;
class Picture;
}

namespace game
{
// A slot of the guild's shop: with its goods, or with the level that the guild needs for it.
class FamShopItemCell final : public QELVerticalTableViewCell
{
public:
    void ResetData(PopupFamShop& inPopup, int inIndex);
    void OnButtonEvent(platform::Button& button) override;

private:
    void SetUI();
    void SetItemUI();
    void OnBuy();
    void OnBought();

    platform::Ref<platform::Object> OBJ_Goods;
    platform::Ref<platform::Label> TXT_ItemName;
    platform::Ref<platform::Label> TXT_ItemCount;
    platform::Ref<platform::Label> TXT_LimitTime; // Shows instead of the count for what lasts for a while.
    platform::Ref<platform::Label> TXT_Rate;
    platform::Ref<platform::Label> TXT_Price;
    platform::Ref<platform::Label> TXT_Grade;
    platform::Ref<platform::Picture> IMG_FamItem;
    platform::Ref<platform::Object> IMG_Ribbon; // Shows the discount.
    platform::Ref<platform::Picture> IMG_BtnIcon;
    platform::Ref<platform::Object> IMG_OffBG; // Lies over what is sold out, and takes its taps.
    platform::Ref<platform::Object> IMG_SoldOut;
    platform::Ref<platform::Button> BTN_Buy;
    platform::Ref<platform::Button> BTN_Unlock;
    std::vector<platform::Sprite> _attrTypeSprites; // Contribution points, and coins.

    PopupFamShop::Offer _offer;
    ServerStatics::RowPtr<ServerStatics::FamilyShopSlotData> _slotData;
    platform::Ref<PopupFamShop> _popup;
};
}
