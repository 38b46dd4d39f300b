/*
 * Makes one row for each slot in the static table, not for each offer, so slots without goods show
 * too.
 */
#include "guild/shop/FamShopScrollView.h"

#include "guild/shop/FamShopItemCell.h"
#include "guild/shop/PopupFamShop.h"
#include "platform/scene/template/Fields.h"
#include "server/statics/Statics.h"

namespace game
{
FIELDS(FamShopScrollView)

void FamShopScrollView::Reset(PopupFamShop& inPopup)
{
    _popup = &inPopup;
    ShowFromStart(static_cast<int>(Statics::Instance().family_shop_slot_data.Count()));
}

// Reset must have set _popup before a row is filled.
void FamShopScrollView::ResetItem(int index, QELBaseTableViewCell& cell)
{
    dynamic_cast<FamShopItemCell&>(cell).ResetData(*_popup, index);
}
}
