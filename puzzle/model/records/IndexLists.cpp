// The index lists that records name by id: found in and given back to the pool that lends them.
#include "puzzle/model/records/Change.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/records/Skill.h"
#include "puzzle/model/store/IGIndexBuffer.h"

namespace game
{
namespace
{
// Takes the id by reference to set it to 0, which stands for no list, so a second Dispose of the
// same record gives nothing back twice. A copy of a record keeps its own id, so only one of the
// two may be disposed.
void Release(IGIndexBuffer& buffer, uint32_t& id)
{
    if (id != 0)
        buffer.Release(id);
    id = 0;
}
}

// The record holds just a number, so the list has to be fetched before Dispose sets that to 0.
FixedArray<int> RemoveList::GetIndices(IGIndexBuffer& buffer) const
{
    return buffer.Get(IndexBufferId);
}

FixedArray<int> RemoveList::GetAttributes(IGIndexBuffer& buffer) const
{
    return buffer.Get(AttributeBufferId);
}

void RemoveList::Dispose(IGIndexBuffer& buffer)
{
    Release(buffer, IndexBufferId);
    Release(buffer, AttributeBufferId);
}

void RequestRemove::Dispose(IGIndexBuffer& buffer)
{
    Release(buffer, IndexBufferId);
    Release(buffer, AttributeBufferId);
}

// Wipes the pattern and the centre as well, so a disposed match doesn't keep its old cell.
void MatchInfo::Dispose(IGIndexBuffer& buffer)
{
    Release(buffer, BufferId);
    PatternId = -1;
    CenterIndex = -1;
}

void RequestRemoveEffect::Dispose(IGIndexBuffer& buffer)
{
    Release(buffer, ProjTargetIndexBufferId);
}

FixedArray<int> ChangeList::GetIndices(IGIndexBuffer& buffer) const
{
    return buffer.Get(IndexBufferId);
}

void ChangeList::Dispose(IGIndexBuffer& buffer)
{
    Release(buffer, IndexBufferId);
}

void RequestSkillFocusEffect::Dispose(IGIndexBuffer& buffer)
{
    Release(buffer, IndexBufferId);
}
}
