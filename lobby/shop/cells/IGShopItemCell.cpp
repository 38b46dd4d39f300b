/*
 * Fills a cell from one payment of the popup's list and starts the purchase of that same payment
 * on a tap.
 */
#include "lobby/shop/cells/IGShopItemCell.h"

#include "lobby/shop/cells/CoinHeap.h"
#include "lobby/stage/buying/PopupGameShop.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "shell/shop/Purchase.h"

namespace game
{
FIELDS(IGShopItemCell, TXT_ItemName, TXT_Price, Heap, OnClickBuy)

void IGShopItemCell::ResetData(PopupGameShop& inPopup, int inIndex)
{
    _popup = &inPopup;
    // Kept for OnClickBuy, which therefore needs ResetData to have run. An index outside the list
    // throws.
    _paymentData = inPopup.PaymentCellList().at(inIndex);
    TXT_ItemName->text = std::to_string(_paymentData->count);
    TXT_Price->text = Purchase::PriceText(_paymentData->won);
    Heap->Show(_paymentData->count);
}

void IGShopItemCell::OnClickBuy()
{
    Purchase::Begin(*_popup, _paymentData);
}
}
