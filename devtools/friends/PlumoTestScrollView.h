#pragma once

#include "framework/ui/lists/QELVerticalTableView.h"

namespace game
{
class PopupPlumoTest;

// The friends that its popup shows now.
class PlumoTestScrollView final : public QELVerticalTableView
{
public:
    void Reset(); // Also goes back to the first.

private:
    void ResetItem(int index, QELBaseTableViewCell& cell) override;

    PopupPlumoTest& Popup() const;
};
}
