#pragma once

#include "framework/ui/lists/QELVerticalTableView.h"

namespace game
{
class PopupGameShop;

// The list of the coin shop that opens over a stage.
class IGShopItemScrollView final : public QELVerticalTableView
{
public:
    void Reset();

private:
    void ResetItem(int index, QELBaseTableViewCell& cell) override;

    platform::Ref<PopupGameShop> _popup;
};
}
