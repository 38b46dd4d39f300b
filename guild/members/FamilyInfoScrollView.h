/*
 * Declares the member list, which keeps the popup given to Reset and draws its rows from it
 * through ResetItem.
 */
#pragma once

#include "framework/ui/lists/QELVerticalTableView.h"

namespace game
{
class PopupFamilyInfo;

// The members of a guild.
class FamilyInfoScrollView final : public QELVerticalTableView
{
public:
    void Reset(PopupFamilyInfo& popup);

    void OnCreated() override;

private:
    void ResetItem(int index, QELBaseTableViewCell& cell) override;

    platform::Ref<PopupFamilyInfo> _popup;
};
}
