/*
 * Lets a sideways list come to rest with a line in the middle, if _isAutoLocation is set.
 * OnLateFrame finds the start and end of a drag by comparing isDrag with _isMove. It notes the
 * middle line at the start and calls AutoLocation at the end, before the base class updates the
 * cells.
 */
#include "framework/ui/lists/QELHorizontalTableView.h"

#include "framework/ui/lists/ScrollRectEx.h"
#include "platform/scene/template/Fields.h"

#include <ranges>

namespace game
{
FIELDS(QELHorizontalTableView, _isAutoLocation)

void QELHorizontalTableView::OnLateFrame()
{
    const ScrollRectEx* scroll = GetScrollRectEx();
    if (_isAutoLocation && scroll && scroll->isDrag != _isMove)
    {
        _isMove = scroll->isDrag;
        if (_isMove)
            _curIndex = GetCurIndex();
        else
            AutoLocation();
    }
    QELBaseTableView::OnLateFrame();
}

int QELHorizontalTableView::GetCurIndex() const
{
    const auto lines = std::views::keys(GetEnabledTableViewCell());
    const auto distance = [this](int line) { return std::abs(FromCenter(line)); };
    const auto nearest = std::ranges::min_element(lines, {}, distance);
    return nearest == lines.end() ? 0 : *nearest;
}

// Moves to the nearest line. A drag that has moved the line at all leads at least to the next one.
void QELHorizontalTableView::AutoLocation()
{
    constexpr float LEAST_WAY = 5;
    constexpr float SECONDS = 0.2f;
    int line = GetCurIndex();
    const float way = FromCenter(line);
    if (line == _curIndex && std::abs(way) > LEAST_WAY)
        line = std::clamp(line + (way < 0 ? 1 : -1), 0, std::max(LineCount() - 1, 0));
    LocateCell(line, ERangeAnchor::CENTER, SECONDS);
}
}
