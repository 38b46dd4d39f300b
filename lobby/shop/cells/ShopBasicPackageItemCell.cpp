/*
 * Adds a second, higher price to what the package base shows.
 */
#include "lobby/shop/cells/ShopBasicPackageItemCell.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "shell/shop/Purchase.h"

namespace game
{
FIELDS(ShopBasicPackageItemCell, TXT_PrevPrice)

void ShopBasicPackageItemCell::ResetData(PageShop& inPage, int inIndex)
{
    constexpr int WORTH = 10;
    // Must come first, as it sets _paymentData.
    ShopPackageCellBase::ResetData(inPage, inIndex);
    // A price of 1100 is set against 11000.
    TXT_PrevPrice->text = Purchase::PriceText(_paymentData->price * WORTH);
}
}
