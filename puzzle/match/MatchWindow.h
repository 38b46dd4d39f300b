#pragma once

#include "puzzle/match/MatchArea.h"

#include <span>

namespace game
{
// The part of the current view that a match area covers. Off the view, cells are -1.
class MatchWindow
{
public:
    MatchWindow(int left, int top);
    static MatchWindow OnScreen();

    int ToWorldIndex(int cell) const
    {
        const int x = _left + cell % MatchArea::WIDTH;
        const int y = _top + cell / MatchArea::WIDTH;
        return x < _col && y < _row ? x + y * _col : -1;
    }
    // Picks the view's cells that lie in the window.
    BitField128 Cells(std::span<const int> worldCells) const;

private:
    int _left;
    int _top;
    int _col = 0;
    int _row = 0;
};
}
