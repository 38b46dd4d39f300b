/*
 * Translates between the view's cell numbers, counted row by row, and those of the match area.
 */
#include "puzzle/match/MatchWindow.h"

#include "puzzle/model/stage/ViewData.h"
#include "puzzle/model/state/IGData.h"

namespace game
{
MatchWindow::MatchWindow(int left, int top) : _left(left), _top(top)
{
    // Without a view both sizes stay 0, and `Cells` then finds nothing.
    if (const ViewData* view = IGData::CurrentStageViewData())
    {
        _col = view->Col;
        _row = view->Row;
    }
}

MatchWindow MatchWindow::OnScreen()
{
    const platform::Vec2 corner = IGData::LeftTopWorldCoord();
    return {static_cast<int>(corner.x), static_cast<int>(corner.y)};
}

BitField128 MatchWindow::Cells(std::span<const int> worldCells) const
{
    BitField128 found;
    for (const int world : worldCells)
    {
        // With 11 columns and the corner at (1, 1), world cell 24 is (2, 2) in the view and (1, 1)
        // here.
        const int cell = _col > 0 ? MatchArea::GetIndex(world % _col - _left, world / _col - _top) : -1;
        if (cell >= 0)
            found |= BitField128::One << cell;
    }
    return found;
}
}
