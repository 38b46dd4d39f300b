#pragma once

#include "framework/ui/lists/QELHorizontalTableView.h"

namespace game
{
// A column for each level of a guild; it begins with the present one in its middle.
class FamilyGradeScrollView final : public QELHorizontalTableView
{
public:
    void Reset();

    float GetScrollContentPosX() const; // of all columns, in the world
    float GetItemWith() const;          // of one

private:
    void ResetItem(int index, QELBaseTableViewCell& cell) override;
};
}
