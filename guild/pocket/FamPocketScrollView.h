#pragma once

#include "framework/ui/lists/QELVerticalTableView.h"

namespace game
{
class PopupFamPocket;

// The shelf of the pockets. Its last line is filled up with empty places.
class FamPocketScrollView final : public QELVerticalTableView
{
public:
    void Reset(PopupFamPocket& inPopup);

private:
    void ResetItem(int index, QELBaseTableViewCell& cell) override;

    platform::Ref<PopupFamPocket> _popup;
};
}
