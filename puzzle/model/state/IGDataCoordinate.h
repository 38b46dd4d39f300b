#pragma once

#include "puzzle/model/EConfig.h"
#include "puzzle/model/EDirection.h"
#include "puzzle/model/state/IGData.h"

#include <algorithm>
#include <cstdlib>
#include <initializer_list>

namespace game
{
// A column and a row.
struct Cell
{
    int x = 0;
    int y = 0;

    constexpr bool operator==(const Cell&) const = default;
};

// The arithmetic on cells. There are three ways to name one:
//   world   x + y * Col, a cell of the current view
//   screen  x + y * 11, a cell of the grid on the screen: the 9 x 9 window with a ring around it
//   pixels  the centre of the cell, y growing upwards
// -1 always means no cell: off the view, off the window, off the grid.
//
// The lists to be filled are any of the FixedArray kinds; cells are added in ascending order, and
// only those that the list doesn't hold yet.
struct IGData::Coordinate
{
    using Screen = EConfig::Screen;

    static Cell WorldIndexToCoord(int world) { return {world % _col, world / _col}; }
    static int WorldCoordToIndex(int x, int y) { return x + y * _col; }
    static Cell ScreenIndexToCoord(int screen)
    {
        return {screen % Screen::COL_COUNT, screen / Screen::COL_COUNT};
    }
    static int ScreenCoordToIndex(int x, int y) { return x + y * Screen::COL_COUNT; }

    static int ScreenToWorldIndex(int screen);
    static int WorldToScreenIndex(int world);
    // Is the cell inside the 9 x 9 window?
    static bool ContainsScreen(int world);
    static bool ContainsScreen(int x, int y);

    static platform::Vec2 WorldIndexToPosition(int world)
    {
        return CoordToPosition(WorldIndexToCoord(world));
    }
    static platform::Vec2 WorldCoordToPosition(int x, int y) { return CoordToPosition({x, y}); }
    static platform::Vec2 ScreenIndexToPosition(int screen)
    {
        return CoordToPosition(ScreenIndexToCoord(screen));
    }
    static platform::Vec2 ScreenCoordToPosition(int x, int y) { return CoordToPosition({x, y}); }
    // The place where a world cell is seen, wherever the window stands.
    static platform::Vec2 WorldIndexToScreenPosition(int world)
    {
        return ScreenIndexToPosition(WorldToScreenIndex(world));
    }
    static int ScreenPositionToIndex(platform::Vec2 position);
    // The place of the whole board when this world cell is the window's top left one.
    static platform::Vec2 GetPositionToCoord(platform::Vec2 leftTop);

    static bool IsSameRow(int a, int b) { return a / _col == b / _col; }
    static bool IsSameCol(int a, int b) { return a % _col == b % _col; }
    static bool IsEdgeIndex(int world);
    // Counts the steps of a king.
    static int GetDistanceBetweenIndexes(int a, int b);

    static int GetWorldIndexByDirection(int world, uint32_t direction, int distance = 1)
    {
        if (!EDirection::IsNamed(direction) || !IsInView(world))
            return -1;
        const Cell from = WorldIndexToCoord(world);
        const int x = from.x + EDirection::StepX(direction) * distance;
        const int y = from.y + EDirection::StepY(direction) * distance;
        return x >= 0 && x < _col && y >= 0 && y < _row ? x + y * _col : -1;
    }
    static int GetIndexByDirRange(int world, int distance, uint32_t direction)
    {
        return GetWorldIndexByDirection(world, direction, distance);
    }

    // Direction by direction, each from the cell outwards up to `range` steps.
    template <class List>
    static void GetIndicesListByDirRange(List& list, int world, int range,
                                         std::initializer_list<uint32_t> directions)
    {
        for (uint32_t direction : directions)
        {
            for (int distance = 1; distance <= range; ++distance)
            {
                const int cell = GetWorldIndexByDirection(world, direction, distance);
                if (cell < 0)
                    break;
                AddNew(list, cell);
            }
        }
    }
    template <class List>
    static void GetIndicesListByHorizontal(List& list, int world)
    {
        AddCells(list, {0, world / _col, _col, 1});
    }
    template <class List>
    static void GetIndicesListByVertical(List& list, int world)
    {
        AddCells(list, {world % _col, 0, 1, _row});
    }
    // The part of the column above (TOP) or below (BOTTOM) the cell.
    template <class List>
    static void GetIndicesListByVerticalAndDirection(List& list, int world, uint32_t direction)
    {
        const Cell cell = WorldIndexToCoord(world);
        if (direction == EDirection::TOP)
            AddCells(list, {cell.x, 0, 1, cell.y});
        if (direction == EDirection::BOTTOM)
            AddCells(list, Rectangle::FromLTRB(cell.x, cell.y + 1, cell.x + 1, _row));
    }
    template <class List>
    static void GetIndicesListBySquare(List& list, int world, int range)
    {
        AddCells(list, SquareAround(world, range));
    }
    // The square without its four corners.
    template <class List>
    static void GetIndicesListByCircular(List& list, int world, int range)
    {
        const Cell center = WorldIndexToCoord(world);
        AddCells(list, SquareAround(world, range), [&](int x, int y)
                 { return std::abs(x - center.x) != range || std::abs(y - center.y) != range; });
    }
    // Every cell of the view, whether the list holds it or not. The list needs room for TileCount cells.
    template <class List>
    static void GetAllIndicesList(List& list)
    {
        for (int cell = 0; cell < _col * _row; ++cell)
            list.Add(cell);
    }

    // ---- Given by the interface, not used by the game
    // Converts the cells of an area that lies inside a ring of one cell.
    static int ConvertAreaIndexToBoard(int area, int areaWidth, int boardWidth)
    {
        return area % areaWidth + boardWidth * (area / areaWidth + 1) + 1;
    }
    static Cell ConvertAreaIndexToCoord(int area, int areaWidth)
    {
        return {area % areaWidth, area / areaWidth};
    }

private:
    static bool IsInView(int world) { return world >= 0 && world < _col * _row; }
    static platform::Vec2 CoordToPosition(Cell cell);
    static Rectangle SquareAround(int world, int range)
    {
        const Cell center = WorldIndexToCoord(world);
        return {center.x - range, center.y - range, 2 * range + 1, 2 * range + 1};
    }

    template <class List>
    static void AddNew(List& list, int cell)
    {
        if (!list.Contains(cell))
            list.Add(cell);
    }
    // The accepted cells of the part of the rectangle that lies in the view.
    template <class List, class Accept = bool (*)(int, int)>
    static void AddCells(List& list, const Rectangle& cells, Accept accept = [](int, int) { return true; })
    {
        for (int y = std::max(0, cells.top()); y < std::min(_row, cells.bottom()); ++y)
            for (int x = std::max(0, cells.left()); x < std::min(_col, cells.right()); ++x)
                if (accept(x, y))
                    AddNew(list, x + y * _col);
    }
};
}
