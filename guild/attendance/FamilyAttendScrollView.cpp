/*
 * Supplies the table's rows from the popup's own list, which isn't copied here and so must not
 * shrink while rows are shown.
 */
#include "guild/attendance/FamilyAttendScrollView.h"

#include "guild/attendance/FamilyAttendItem.h"
#include "guild/attendance/PopupFamilyMemberView.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(FamilyAttendScrollView)

void FamilyAttendScrollView::Reset(PopupFamilyMemberView& inPopup)
{
    _popup = &inPopup;
    ShowFromStart(static_cast<int>(inPopup.list.size()));
}

void FamilyAttendScrollView::ResetItem(int index, QELBaseTableViewCell& cell)
{
    // Index 0 is place 1. A cell of another type makes the cast throw.
    dynamic_cast<FamilyAttendItem&>(cell).ResetData(*_popup->list.at(index), index + 1);
}
}
