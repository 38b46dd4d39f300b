/*
 * Shows a payment's coins, price and matching heap; buying is left to the base.
 */
#include "lobby/shop/cells/ShopCashItemCell.h"

#include "lobby/shop/cells/CoinHeap.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "shell/shop/Purchase.h"

namespace game
{
FIELDS(ShopCashItemCell, TXT_CoinCnt, TXT_Price, Heap)

void ShopCashItemCell::ResetData(PageShop& inPage, int inIndex)
{
    // Sets _paymentData, which the next lines read without a test, so this cell needs an index
    // within the payment list.
    ShopItemCell::ResetData(inPage, inIndex);
    TXT_CoinCnt->text = std::to_string(_paymentData->count);
    TXT_Price->text = Purchase::PriceText(_paymentData->price);
    Heap->Show(_paymentData->count);
}
}
