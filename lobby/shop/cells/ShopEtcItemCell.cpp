/*
 * Switches a footer between its two buttons and handles a tap on each.
 */
#include "lobby/shop/cells/ShopEtcItemCell.h"

#include "lobby/settings/PopupSetting.h"
#include "lobby/shop/PageShop.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(ShopEtcItemCell, BTN_More, BTN_Warring, OnClickMore, OnClickTerms)

void ShopEtcItemCell::ResetData(PageShop& inPage, int inIndex)
{
    ShopItemCell::ResetData(inPage, inIndex);
    // The index just past the payments is the way to the full list, but only in the simple view:
    // with 5 payments, index 5. Otherwise the terms show.
    const bool isMore = inPage.IsSimple() && inIndex == std::ssize(inPage.paymentCellList);
    BTN_More->SetActive(isMore);
    BTN_Warring->SetActive(!isMore);
}

void ShopEtcItemCell::OnClickMore()
{
    _pageShop->ShowAll();
}

void ShopEtcItemCell::OnClickTerms()
{
    PopupSetting::OnShowPolicy();
}
}
