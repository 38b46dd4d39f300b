/*
 * Shows the popup's badges as a grid: their number sets the count of cells, and each cell gets the
 * popup with its running index.
 */
#include "guild/search/BadgeScrollView.h"

#include "guild/search/BadgeItemCell.h"
#include "guild/search/PopupBadgeChange.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(BadgeScrollView)

void BadgeScrollView::OnCreated()
{
    QELVerticalTableView::OnCreated();
    // Hidden so that the template itself doesn't stand among the badges.
    templateCell()->GetObject().SetActive(false);
}

void BadgeScrollView::Reset(PopupBadgeChange& popup)
{
    _popup = &popup;
    SetTotalCellCount(static_cast<int>(popup.Badges().size()));
    Refresh();
    LocateCell(0, ERangeAnchor::FRONT);
}

void BadgeScrollView::ResetCell(int line, int place, QELBaseTableViewCell& cell)
{
    dynamic_cast<BadgeItemCell&>(cell).ResetData(*_popup, line * cellCountPerLine() + place);
}
}
