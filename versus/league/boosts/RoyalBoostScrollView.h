#pragma once

#include "framework/ui/lists/QELVerticalTableView.h"

namespace game
{
// All boosts in the order of their ids, the common ones first.
class RoyalBoostScrollView final : public QELVerticalTableView
{
public:
    void Reset();

private:
    void ResetItem(int index, QELBaseTableViewCell& cell) override;
};
}
