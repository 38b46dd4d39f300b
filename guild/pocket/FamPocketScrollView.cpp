#include "guild/pocket/FamPocketScrollView.h"

#include "guild/pocket/FamPocketItemCell.h"
#include "guild/pocket/PopupFamPocket.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(FamPocketScrollView)

void FamPocketScrollView::OnCreated()
{
    QELVerticalTableView::OnCreated();
    templateCell()->GetObject().SetActive(false);
}

void FamPocketScrollView::Reset(PopupFamPocket& inPopup)
{
    _popup = &inPopup;
    const int products = static_cast<int>(inPopup.itemList.size());
    const int lines = (products + cellCountPerLine() - 1) / cellCountPerLine();
    SetTotalCellCount(lines * cellCountPerLine());
    Refresh();
    LocateCell(0, ERangeAnchor::FRONT);
}

void FamPocketScrollView::ResetCell(int line, int place, QELBaseTableViewCell& cell)
{
    dynamic_cast<FamPocketItemCell&>(cell).ResetData(*_popup, line * cellCountPerLine() + place);
}
}
