#include "guild/attendance/FamilyAttendScrollView.h"

#include "guild/attendance/FamilyAttendItem.h"
#include "guild/attendance/PopupFamilyMemberView.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(FamilyAttendScrollView)

void FamilyAttendScrollView::OnCreated()
{
    QELVerticalTableView::OnCreated();
    templateCell()->GetObject().SetActive(false);
}

void FamilyAttendScrollView::Reset(PopupFamilyMemberView& inPopup)
{
    _popup = &inPopup;
    SetTotalCellCount(static_cast<int>(inPopup.list.size()));
    Refresh();
    LocateCell(0, ERangeAnchor::FRONT);
}

void FamilyAttendScrollView::ResetCell(int line, int place, QELBaseTableViewCell& cell)
{
    const int index = line * cellCountPerLine() + place;
    dynamic_cast<FamilyAttendItem&>(cell).ResetData(*_popup->list.at(index), index + 1);
}
}
