#pragma once

#include "framework/ui/lists/QELHorizontalTableView.h"

namespace game
{
// A column for each level of a guild; it begins with the present one in its middle.
class FamilyGradeScrollView final : public QELHorizontalTableView
{
public:
    void Reset();

    // ---- Given by the interface, not used by the game
    float GetScrollContentPosX() const; // Where the columns stand in the world.
    float GetItemWith() const;          // The width of one column.

private:
    void ResetItem(int index, QELBaseTableViewCell& cell) override;
};
}
