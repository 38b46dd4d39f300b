/*
 * Binds a cell to its page and payment, and buys that payment on a tap.
 */
#include "lobby/shop/cells/ShopItemCell.h"

#include "lobby/shop/PageShop.h"
#include "platform/scene/template/Fields.h"
#include "shell/shop/Purchase.h"

namespace game
{
FIELDS(ShopItemCell, OnClickBuy)

void ShopItemCell::ResetData(PageShop& inPage, int inIndex)
{
    _pageShop = &inPage;
    _indexInTable = inIndex;
    // Footers lie past the payments: with 5 of them, index 5 gets none.
    _paymentData = inIndex < std::ssize(inPage.paymentCellList) ? inPage.paymentCellList[inIndex] : nullptr;
}

void ShopItemCell::OnClickBuy()
{
    // The page and the id are copied, so the callback does not depend on what the cell shows by
    // then. The payment must not be none here.
    Purchase::Begin(*_pageShop, _paymentData,
                    [page = _pageShop, id = _paymentData->market_item_id] { page->Rebuild(id); });
}
}
