#pragma once

#include "framework/ui/lists/QELVerticalTableView.h"

namespace game
{
class PopupStarCollector;

// The group of the star collector, the best first.
class StarCollectorScrollView final : public QELVerticalTableView
{
public:
    void Reset(PopupStarCollector& popup);
    void ResetItem(int index, QELBaseTableViewCell& cell) override;

private:
    platform::Ref<platform::Object> TXT_Empty; // Says that nobody is there.
    platform::Ref<PopupStarCollector> _popup;
};
}
