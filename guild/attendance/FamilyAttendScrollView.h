#pragma once

#include "framework/ui/lists/QELVerticalTableView.h"

namespace game
{
class PopupFamilyMemberView;

// The rows of the members who have attended.
class FamilyAttendScrollView final : public QELVerticalTableView
{
public:
    void Reset(PopupFamilyMemberView& inPopup);

private:
    void ResetItem(int index, QELBaseTableViewCell& cell) override;

    platform::Ref<PopupFamilyMemberView> _popup;
};
}
