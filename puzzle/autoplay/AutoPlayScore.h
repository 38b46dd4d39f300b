#pragma once

#include "puzzle/model/containers/CellList.h"
#include "puzzle/model/stage/TileObjectMapData.h"

#include <span>
#include <vector>

namespace game
{
class Board;
class BoundaryObject;
class IGEngine;
class ObstacleObject;
class TileObject;

// What it is worth to the automatic player to clear some cells at once: above all what the mission still
// asks for, then what stands in the way. One object serves for one look at a board that rests.
class AutoPlayScore
{
public:
    static constexpr int BASE_SCORE = 5;  // A useful hit.
    static constexpr int MINOR_SCORE = 2; // An obstacle that no mission asks for.
    static constexpr int WALL_SCORE = 1;  // One side of wood.

    explicit AutoPlayScore(const IGEngine& engine);

    // `bySpecial`: a special block clears them, and not a match. `swapped`: the cells that change places.
    int CalcObjectPriority(const CellList& cells, bool bySpecial, std::span<const int> swapped = {}) const;

private:
    using Target = TileObjectMapData::ObjectData;

    bool Wants(int layer, uint8_t type) const;
    bool WantsOnBlocks(uint8_t subType) const;

    int CheckBoardLayer(const CellList& cells, std::span<const int> swapped) const;
    int CheckBlockLayer(const CellList& cells, bool bySpecial) const;
    int MeasureBlockObject(int cell, bool bySpecial, std::vector<int>& puddings) const;
    bool HasGoalItemAbove(int cell) const;
    int CheckObstacleLayer(const CellList& cells, bool bySpecial) const;
    int MeasureObstacleObject(const ObstacleObject& obstacle) const;
    bool IsDamagedBy(const ObstacleObject& obstacle, int blockCell) const;
    int CheckBoundaryLayer(const CellList& cells) const;

    const IGEngine& _engine;
    const Board& _board;
    const std::vector<Target> _targets; // What is left to collect.
    const int _lowestNumber;            // The lowest number on a box. Numbered boxes go in their order.
};
}
