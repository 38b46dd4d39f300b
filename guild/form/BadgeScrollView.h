/*
 * Declares the list of badges, which keeps the popup given to Reset and passes it on to each cell
 * it fills.
 */
#pragma once

#include "framework/ui/lists/QELVerticalTableView.h"

namespace game
{
class PopupBadgeChange;

// The badges, several side by side.
class BadgeScrollView final : public QELVerticalTableView
{
public:
    void Reset(PopupBadgeChange& popup);

private:
    void ResetItem(int index, QELBaseTableViewCell& cell) override;

    platform::Ref<PopupBadgeChange> _popup;
};
}
