/*
 * Fills the member rows from the popup given to Reset, and has that popup close its member menu
 * when the list scrolls.
 */
#include "guild/members/FamilyInfoScrollView.h"

#include "guild/members/FamilyInfoItemCell.h"
#include "guild/members/PopupFamilyInfo.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(FamilyInfoScrollView)

void FamilyInfoScrollView::OnCreated()
{
    QELVerticalTableView::OnCreated();
    // The menu would stay while its member scrolls away.
    Scrolls().Subscribe(*this,
                        [this](platform::Vec2)
                        {
                            // The subscription starts in OnCreated, before Reset has named a
                            // popup, so a scroll can come while there is none.
                            if (_popup)
                                _popup->CloseMemberMenu();
                        });
}

void FamilyInfoScrollView::Reset(PopupFamilyInfo& popup)
{
    _popup = &popup;
    ShowFromStart(static_cast<int>(popup.memberInfoList().size()));
}

void FamilyInfoScrollView::ResetItem(int index, QELBaseTableViewCell& cell)
{
    dynamic_cast<FamilyInfoItemCell&>(cell).ResetData(*_popup, index);
}
}
