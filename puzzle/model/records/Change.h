#pragma once

#include "puzzle/model/store/IComponentData.h"

#include <cstdint>
#include <memory>

namespace game
{
template <class T>
class FixedArray;
class IGIndexBuffer;

// How blocks are turned into another kind. Shared by every record and routine of one change.
struct ChangeInfo : IComponentData
{
    int CenterIndex = 0;
    int ChangeAttribute = 0;
    int ChangeType = 0;
    // A colour for normal blocks, a kind for special ones.
    int ChangeTypeValue = 0;
    int ChangeSubTypeValue = 0;
    // Change ring by ring around the centre, `SequenceType` seconds apart.
    bool SequenceRemove = false;
    bool IsDraw = false;
    bool UseSkill = false;
    // Comes from the versus mode: its creation animation plays first.
    bool IsRoyal = false;
    float SequenceType = 0.025f;
};

// The cells of one change. Lives inside the change routine and is never posted.
struct ChangeList
{
    uint32_t IndexBufferId = 0;

    FixedArray<int> GetIndices(IGIndexBuffer& buffer) const;

    // ---- Given by the interface, not used by the game
    void Dispose(IGIndexBuffer& buffer);
};

// Asked of the removal rules.

struct RequestSingleChangeType : IComponentData
{
    int Index = 0;
    std::shared_ptr<game::ChangeInfo> ChangeInfo = nullptr;
};

struct RequestChangeType : IComponentData
{
    uint32_t IndexBufferId = 0;
    std::shared_ptr<game::ChangeInfo> ChangeInfo = nullptr;
};

// Asked of the view, once for every changed block.
struct RequestChangeEffect : IComponentData
{
    int Index = 0;
    std::shared_ptr<ChangeInfo> Info = nullptr;
};
}
