#pragma once

#include "framework/ui/lists/QELVerticalTableView.h"

namespace platform
{
class Label;
}

namespace game
{
class PopupStarCollector;

// The group of the star collector, the best first.
class StarCollectorScrollView final : public QELVerticalTableView
{
public:
    void Reset(PopupStarCollector& popup, bool isReached);
    void ResetItem(int index, QELBaseTableViewCell& cell) override;

private:
    platform::Ref<platform::Label> TXT_Empty; // Says why nobody is there.
    platform::Ref<PopupStarCollector> _popup;
};
}
