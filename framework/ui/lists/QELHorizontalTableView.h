#pragma once

#include "framework/ui/lists/QELBaseTableView.h"

namespace game
{
// Lines from the left or the right side. The cells of a line lie one below the other.
class QELHorizontalTableView : public QELBaseTableView
{
public:
    bool _isAutoLocation = false; // A drag then ends with a line in the middle. Needs a ScrollRectEx.

    int GetCurIndex() const; // The line nearest to the middle.
    virtual void AutoLocation();

    void OnLateFrame() override;

protected:
    QELHorizontalTableView() : QELBaseTableView(0, EOrientationBasis::LEFT) {}

private:
    bool _isMove = false; // Set since a drag began.
    int _curIndex = 0;    // The line in the middle when the drag began.
};
}
