/*
 * Declares a cell that is bound to its popup and payment by ResetData, after which a tap can buy.
 */
#pragma once

#include "framework/ui/lists/QELBaseTableViewCell.h"
#include "server/statics/shop/Payment.h"

namespace platform
{
class Label;
}

namespace game
{
class CoinHeap;
class PopupGameShop;

// Coins, in the shop that opens over a stage.
class IGShopItemCell final : public QELVerticalTableViewCell
{
public:
    void ResetData(PopupGameShop& inPopup, int inIndex);

private:
    void OnClickBuy();

    platform::Ref<platform::Label> TXT_ItemName;
    platform::Ref<platform::Label> TXT_Price;
    platform::Ref<CoinHeap> Heap;
    platform::Ref<PopupGameShop> _popup;
    // Gives the count and the price that are shown, and is what the tap buys.
    ServerStatics::RowPtr<ServerStatics::Payment> _paymentData;
};
}
