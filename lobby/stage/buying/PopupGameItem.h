/*
 * Declares the popup that is given an item id and a shop type, holds the package found for that
 * item, and pays for it when the buy button is pressed.
 */
#pragma once

#include "framework/core/controllers/IControllable.h"
#include "framework/ui/popups/QelPopup.h"
#include "server/statics/shop/ItemPackage.h"

namespace platform
{
class Label;
class Picture;
}

namespace game
{
// Sells a package of one item for coins.
class PopupGameItem final : public QelPopup, public IControllable
{
public:
    static constexpr std::string_view KEY_ITEM_ID = "ItemID";
    static constexpr std::string_view KEY_SHOP_TYPE = "ShopType"; // One of the next two.
    static constexpr std::string_view BEFORE_STAGE = "PopupGameStartItemPopup";
    static constexpr std::string_view IN_STAGE = "InGameItemPopup";

    void OnCreated() override;
    void PrevOpen() override;
    void Exit() override;
    void OnClickClose() { Close(); }

private:
    // Looks _package up anew at each call, so it also refreshes the price after a failed purchase.
    void ShowOffer(int itemId);
    void OnBuy();
    void OnBought();
    void LeaveForShopPage();

    platform::Ref<platform::Label> TXT_Title;
    platform::Ref<platform::Label> TXT_Price;
    platform::Ref<platform::Label> TXT_ItemCount;
    platform::Ref<platform::Label> TXT_Desc;
    platform::Ref<platform::Label> TXT_Comment;
    platform::Ref<platform::Picture> IMG_Item;
    platform::Ref<platform::Object> BTN_Normal;

    ServerStatics::RowPtr<ServerStatics::ItemPackage> _package; // None where the item isn't for sale.
    // Stays at IN_STAGE when the opener passes no KEY_SHOP_TYPE.
    std::string _shopType{IN_STAGE};
};
}
