/*
 * Hands the badges of a PopupBadgeChange to the cells of the list: Reset takes the popup and its
 * count, and ResetItem fills one cell by its index.
 */
#include "guild/form/BadgeScrollView.h"

#include "guild/form/BadgeItemCell.h"
#include "guild/form/PopupBadgeChange.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(BadgeScrollView)

void BadgeScrollView::Reset(PopupBadgeChange& popup)
{
    // Set before any cell is shown, since ResetItem dereferences it.
    _popup = &popup;
    ShowFromStart(static_cast<int>(popup.Badges().size()));
}

void BadgeScrollView::ResetItem(int index, QELBaseTableViewCell& cell)
{
    dynamic_cast<BadgeItemCell&>(cell).ResetData(*_popup, index);
}
}
