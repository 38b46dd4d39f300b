/*
 * Sizes the mail list by the popup's msgCommonList and hands each cell the popup and a row index
 * to fill itself from.
 */
#include "lobby/mail/MailScrollView.h"

#include "lobby/mail/MailItemCell.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(MailScrollView)

void MailScrollView::Reset(PopupMail& popup)
{
    _popup = &popup;
    ShowFromStart(static_cast<int>(popup.msgCommonList.size()));
}

void MailScrollView::ResetItem(int index, QELBaseTableViewCell& cell)
{
    dynamic_cast<MailItemCell&>(cell).ResetData(*_popup, index);
}
}
