#pragma once

#include "framework/ui/lists/QELVerticalTableView.h"

namespace game
{
class PopupFamShop;

// The shelf of the guild's shop: a row for each slot, whatever lies in it.
class FamShopScrollView final : public QELVerticalTableView
{
public:
    void Reset(PopupFamShop& inPopup);

private:
    void ResetItem(int index, QELBaseTableViewCell& cell) override;

    platform::Ref<PopupFamShop> _popup;
};
}
