#pragma once

#include "framework/ui/lists/QELBaseTableView.h"

namespace game
{
// Lines from the top downwards, or from the bottom upwards. The cells of a line are side by side.
class QELVerticalTableView : public QELBaseTableView
{
protected:
    QELVerticalTableView() : QELBaseTableView(1, EOrientationBasis::TOP) {}
};
}
