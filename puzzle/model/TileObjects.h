#pragma once

#include "puzzle/model/MovableTileObject.h"

namespace game
{
// The pieces of each layer. LAYER is how the board knows a piece's class.

class BlockObject : public MovableTileObject
{
public:
    static constexpr int LAYER = ETileObjectAttr::BLOCK;
    BlockObject() : MovableTileObject(LAYER) {}
    void Clear() override;
};

class BoardObject : public TileObject
{
public:
    static constexpr int LAYER = ETileObjectAttr::BOARD;
    BoardObject() : TileObject(LAYER) {}

    bool IsPainted() const; // True for a cell to be painted that has its paint.
};

class ObstacleObject : public TileObject
{
public:
    static constexpr int LAYER = ETileObjectAttr::OBSTACLE;
    ObstacleObject() : TileObject(LAYER) {}
};

class TriggerObject : public TileObject
{
public:
    static constexpr int LAYER = ETileObjectAttr::TRIGGER;
    TriggerObject() : TileObject(LAYER) {}
};

class RoadObject : public TileObject
{
public:
    static constexpr int LAYER = ETileObjectAttr::ROAD;
    RoadObject() : TileObject(LAYER) {}

    bool IsEdge() const { return _isEdge; } // True for an end of the road.
    uint32_t Direction() const { return _direction; }
    void SetEdge(bool edge) { _isEdge = edge; }
    void SetDirection(uint32_t direction) { _direction = direction; }

private:
    bool _isEdge = false;
    uint32_t _direction = 0;
};

// The walls on the sides of a cell.
class BoundaryObject : public TileObject
{
public:
    static constexpr int LAYER = ETileObjectAttr::BOUNDARY;
    BoundaryObject() : TileObject(LAYER) {}

    void Initialize(int index, uint8_t type, uint8_t typeValue, uint8_t subType = 0,
                    uint8_t subTypeValue = 0) override;

    BitFlags DirectionValues() const { return _directionValues; } // The sides that have a wall.
    // The sides that have lost it.
    BitFlags RemovedDirectionValues() const { return _removedDirectionValues; }
    void RemoveDirection(uint32_t sides) { _directionValues.Remove(sides); }
    void AddRemovedDirectionValue(uint32_t sides) { _removedDirectionValues.Add(sides); }

private:
    BitFlags _directionValues;
    BitFlags _removedDirectionValues;
};
}
