#include "lobby/mail/MailScrollView.h"

#include "lobby/mail/MailItemCell.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(MailScrollView)

void MailScrollView::OnCreated()
{
    QELVerticalTableView::OnCreated();
    templateCell()->GetObject().SetActive(false);
}

void MailScrollView::Reset(PopupMail& popup)
{
    _popup = &popup;
    SetTotalCellCount(static_cast<int>(popup.msgCommonList.size()));
    Refresh();
    LocateCell(0, ERangeAnchor::BACK);
}

void MailScrollView::ResetCell(int line, int place, QELBaseTableViewCell& cell)
{
    dynamic_cast<MailItemCell&>(cell).ResetData(*_popup, line * cellCountPerLine() + place);
}
}
