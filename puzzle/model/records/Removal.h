#pragma once

#include "puzzle/model/store/IComponentData.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace game
{
template <class T>
class FixedArray;
class IGIndexBuffer;
class TileObject;

// How a removal is carried out. Shared by every record and routine of one removal, which may all write into
// it.
struct RemoveInfo : IComponentData
{
    // The match pattern that caused the removal; 0 when no match did.
    int PatternId = 0;
    // The cell where a special block may be created, a range starts, or a skill was aimed.
    int CenterIndex = -1;
    // Cells of a special range whose board can be painted although the removal itself carries no paint.
    std::vector<int> PaintableIndices = {};
    // Remove ring by ring around the centre, `SequenceType` seconds apart.
    bool SequenceRemove = false;
    bool SensorCheck = false;
    bool SpecialRemoveRange = false;
    uint8_t SpecialTypeValue = 0;
    uint8_t CombineTypeValue = 0;
    // The second cell of a combination, or the cell of the object that caused the removal.
    int CombineIndex = -1;
    // The colour of a removal by colour.
    uint8_t DstTypeValue = 0;
    bool UseSkill = false;
    bool UseItem = false;
    bool IncludePaint = false;
    bool IncludeBubble = false;
    // Set by effects that hit later than they were asked for, such as projectiles.
    bool DelayedRemove = false;
    float SequenceType = 0.025f;
};

// The cells of one removal and, at the same positions, the layer to remove from (0: the first removable one).
// Lives inside the removal routine and is never posted.
struct RemoveList
{
    uint32_t IndexBufferId = 0;
    uint32_t AttributeBufferId = 0;

    FixedArray<int> GetIndices(IGIndexBuffer& buffer) const;
    FixedArray<int> GetAttributes(IGIndexBuffer& buffer) const;

    // ---- Given by the interface, not used by the game
    void Dispose(IGIndexBuffer& buffer);
};

// Asked of the removal rules.

// One match found on the board. Whoever handles it takes over the list of its cells.
struct MatchInfo : IComponentData
{
    int PatternId = 0;
    int CenterIndex = 0;
    uint32_t BufferId = 0;

    // ---- Given by the interface, not used by the game
    void Dispose(IGIndexBuffer& buffer);
};

struct RequestSingleRemove : IComponentData
{
    int Index = 0;
    // The layer to remove from; 0: the first removable one.
    int Attribute = 0;
    std::shared_ptr<game::RemoveInfo> RemoveInfo = nullptr;
};

struct RequestRemove : IComponentData
{
    uint32_t IndexBufferId = 0;
    uint32_t AttributeBufferId = 0;
    std::shared_ptr<game::RemoveInfo> RemoveInfo = nullptr;

    // ---- Given by the interface, not used by the game
    void Dispose(IGIndexBuffer& buffer);
};

struct RequestSpecialBlockCombine : IComponentData
{
    int PrevIndex = 0;
    int CurrIndex = 0;
};

struct RequestCreateSpecialBlock : IComponentData
{
    int Index = 0;
    uint8_t TypeValue = 0;
    bool IsDraw = true;
};

// The life of one removal effect, told to the removal rules: start, trigger, complete.

struct StartRemoveEffect : IComponentData
{
    TileObject* TargetObject = nullptr;
    bool SensorCheck = false;
    bool IncludePaint = false;
    bool SpecialRemoveRange = false;
};

struct TriggerRemoveEffect : IComponentData
{
    TileObject* TargetObject = nullptr;
    int CombineIndex = -1;
    // The cell stays reserved: a special block is about to appear there.
    bool CreateBlock = false;
};

struct CompleteRemoveEffect : IComponentData
{
    TileObject* TargetObject = nullptr;
    // False when the effect leaves the object on the board.
    bool AvailableRemove = true;
};

// A special block goes off: its range is removed.
struct SpecialBlockRemoveEffect : IComponentData
{
    int Index = 0;
    uint8_t TypeValue = 0;
    bool DrawRangeEffect = false;
    uint8_t CombineTypeValue = 0;
    bool IncludePaint = false;
};

// A projectile has reached its cell, which others may aim at again.
struct RemoveProjectileUsedList : IComponentData
{
    int Index = -1;
};

// Asked of the view.

struct RequestRemoveEffect : IComponentData
{
    int Index = 0;
    int Attribute = 0;
    // The cells that the object's projectiles aim at. The effect that plays the record releases the list.
    uint32_t ProjTargetIndexBufferId = 0;
    bool IsFirstIndex = false;
    std::shared_ptr<game::RemoveInfo> RemoveInfo = nullptr;

    void Dispose(IGIndexBuffer& buffer);
};

struct RequestRemoveRangeEffect : IComponentData
{
    int StartIndex = 0;
    int TargetIndex = 0;
    uint8_t TypeValue = 0;
    uint8_t CombineTypeValue = 0;
};

// The cells that a removal has reached in one step.
struct RequestRemoveRangeTileEffect : IComponentData
{
    std::vector<int> Indices = {};
};

// Outlines one cell of a match or of a hint.
struct RequestMatchEdgeEffect : IComponentData
{
    int Index = -1;
    // The sides on which the neighbour does not belong to the match.
    std::vector<uint32_t> Directions = {};
    // Exactly two sides, and they face each other.
    bool Opposite = false;
    bool IsHint = false;
};
}
