/*
 * Converts between world cells, cells of the screen grid and drawn positions. The grid begins one
 * cell left of and above the window, so the window's corner is grid cell (1, 1). Results depend on
 * the installed board's offset, size and window corner, so an index is valid only until these
 * change.
 */
#include "puzzle/model/state/IGDataCoordinate.h"

namespace game
{
using platform::Vec2;
using TileSize = EConfig::TileObject;

int IGData::Coordinate::ScreenToWorldIndex(int screen)
{
    const Cell cell = ScreenIndexToCoord(screen);
    // With the corner at (4, 2), grid cell (1, 1) is world cell (4, 2) and grid cell (0, 0) is (3,
    // 1).
    return WorldCoordToIndex(cell.x + static_cast<int>(_board->leftTop.x) - 1,
                             cell.y + static_cast<int>(_board->leftTop.y) - 1);
}

int IGData::Coordinate::WorldToScreenIndex(int world)
{
    const Cell cell = WorldIndexToCoord(world);
    // Only window cells are converted: the grid's column 0 and row 0 give -1 here, although
    // ScreenToWorldIndex accepts them.
    if (!ContainsScreen(cell.x, cell.y))
        return -1;
    return ScreenCoordToIndex(cell.x - static_cast<int>(_board->leftTop.x) + 1,
                              cell.y - static_cast<int>(_board->leftTop.y) + 1);
}

bool IGData::Coordinate::ContainsScreen(int world)
{
    const Cell cell = WorldIndexToCoord(world);
    return ContainsScreen(cell.x, cell.y);
}

bool IGData::Coordinate::ContainsScreen(int x, int y)
{
    const Rectangle window{static_cast<int>(_board->leftTop.x), static_cast<int>(_board->leftTop.y),
                           Screen::SCREEN_COL_COUNT, Screen::SCREEN_ROW_COUNT};
    return window.Contains(x, y);
}

int IGData::Coordinate::ScreenPositionToIndex(Vec2 position)
{
    const float x = position.x - Screen::LEFT_EDGE_POS_X - _board->offsetX;
    // Positions grow upwards and rows downwards, hence the reversed sign. Half a cell is added
    // because START_POS_Y is the middle of row 0.
    const float y = Screen::START_POS_Y - position.y + TileSize::HALF_HEIGHT + _board->offsetY;
    const bool inside = x >= 0 && x < Screen::COL_COUNT * TileSize::WIDTH && y >= 0 &&
                        y < Screen::ROW_COUNT * TileSize::HEIGHT;
    // Checked before the casts below, which round towards zero and would turn a point just outside
    // into cell 0.
    if (!inside)
        return -1;
    return ScreenCoordToIndex(static_cast<int>(x / TileSize::WIDTH), static_cast<int>(y / TileSize::HEIGHT));
}

Vec2 IGData::Coordinate::GetPositionToCoord(Vec2 leftTop)
{
    return {(leftTop.x - 1) * -TileSize::WIDTH, (leftTop.y - 1) * TileSize::HEIGHT};
}

Vec2 IGData::Coordinate::CoordToPosition(Cell cell)
{
    return {static_cast<float>(cell.x * TileSize::WIDTH + Screen::START_POS_X + _board->offsetX),
            static_cast<float>(Screen::START_POS_Y - cell.y * TileSize::HEIGHT + _board->offsetY)};
}

bool IGData::Coordinate::IsEdgeIndex(int world)
{
    const Cell cell = WorldIndexToCoord(world);
    return cell.x == 0 || cell.y == 0 || cell.x >= _col - 1 || cell.y >= _row - 1;
}

int IGData::Coordinate::GetDistanceBetweenIndexes(int a, int b)
{
    const Cell first = WorldIndexToCoord(a);
    const Cell second = WorldIndexToCoord(b);
    // A diagonal step counts as one: from (1, 1) to (4, 3) the distance is 3.
    return std::max(std::abs(first.x - second.x), std::abs(first.y - second.y));
}
}
