/*
 * Fills the list with the popup's payments, one cell for each, up to six.
 */
#include "lobby/shop/IGShopItemScrollView.h"

#include "lobby/shop/cells/IGShopItemCell.h"
#include "lobby/stage/buying/PopupGameShop.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(IGShopItemScrollView, _popup)

void IGShopItemScrollView::Reset()
{
    constexpr size_t MOST_CELLS = 6;
    // Nine payments give six cells, four give four.
    ShowFromStart(static_cast<int>(std::min(_popup->PaymentCellList().size(), MOST_CELLS)));
}

void IGShopItemScrollView::ResetItem(int index, QELBaseTableViewCell& cell)
{
    // Throws std::bad_cast for another kind of cell.
    dynamic_cast<IGShopItemCell&>(cell).ResetData(*_popup, index);
}
}
