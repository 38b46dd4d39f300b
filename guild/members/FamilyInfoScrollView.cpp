#include "guild/members/FamilyInfoScrollView.h"

#include "guild/members/FamilyInfoItemCell.h"
#include "guild/members/PopupFamilyInfo.h"
#include "platform/scene/template/Fields.h"

#include <cmath>

namespace game
{
FIELDS(FamilyInfoScrollView)

void FamilyInfoScrollView::OnCreated()
{
    QELVerticalTableView::OnCreated();
    GetObject().Get<platform::ScrollView>()->Moves().Subscribe(*this,
                                                               [this](platform::Vec2) { OnValueChanged(); });
}

void FamilyInfoScrollView::Reset(PopupFamilyInfo& popup)
{
    _popup = &popup;
    ShowFromStart(static_cast<int>(popup.memberInfoList().size()));
}

void FamilyInfoScrollView::ResetCell(int line, int place, QELBaseTableViewCell& cell)
{
    dynamic_cast<FamilyInfoItemCell&>(cell).ResetData(*_popup, line * cellCountPerLine() + place);
}

// The menu would stay while its member scrolls away.
void FamilyInfoScrollView::OnValueChanged()
{
    constexpr float LEAST_SCROLL = 1;
    const float y = currentContentLocation();
    if (_popup && _preY && std::abs(y - *_preY) > LEAST_SCROLL)
        _popup->CloseMemberMenu();
    _preY = y;
}
}
