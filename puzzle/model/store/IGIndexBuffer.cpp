/*
 * Lends reusable cell lists by their UID. _lists holds each list with its lent mark, while
 * _usableIds names those that are free. Create takes an id from there and Release puts it back, so
 * UsedCount follows from the two sizes as long as an id is never queued twice.
 */
#include "puzzle/model/store/IGIndexBuffer.h"

#include "platform/device/Log.h"
#include "puzzle/model/containers/CellList.h"

#include <utility>

namespace game
{
using platform::Log;

// MakeLists fills _lists, so that member must stay declared before the id lists.
IGIndexBuffer::IGIndexBuffer(int count) : _originalIds(MakeLists(count)), _usableIds(_originalIds) {}

std::vector<uint32_t> IGIndexBuffer::MakeLists(int count)
{
    std::vector<uint32_t> ids;
    for (int i = 0; i < count; ++i)
    {
        const FixedArray<int> list(CellList::CAPACITY);
        ids.push_back(list.UID());
        _lists[list.UID()] = {list};
    }
    return ids;
}

void IGIndexBuffer::Grow()
{
    // A pool of 4 gets 4 more; an emptied one starts again with 1.
    const int count = std::max<int>(1, static_cast<int>(_originalIds.size()));
    Log::Warning("IGIndexBuffer 메모리가 부족해 " + std::to_string(count) + "만큼 증가해 " +
                 std::to_string(2 * count) + "크기가 됩니다.");
    // May replace the ids outright only because Create calls this when none is left.
    _usableIds = MakeLists(count);
    _originalIds.insert(_originalIds.end(), _usableIds.begin(), _usableIds.end());
}

FixedArray<int> IGIndexBuffer::Create()
{
    if (_usableIds.empty())
        Grow();
    // Moves the last id into the gap instead of shifting the rest: from {5, 7, 9} it lends 5 and
    // leaves {9, 7}.
    const uint32_t id = std::exchange(_usableIds.front(), _usableIds.back());
    _usableIds.pop_back();
    Entry& entry = _lists[id];
    entry.lent = true;
    return entry.list;
}

FixedArray<int> IGIndexBuffer::Create(std::span<const int> source)
{
    FixedArray<int> list = Create();
    list.FromArray(source);
    return list;
}

uint32_t IGIndexBuffer::Create(FixedArray<int>& list)
{
    list = Create();
    return list.UID();
}

uint32_t IGIndexBuffer::Create(FixedArray<int>& list, std::span<const int> source)
{
    list = Create(source);
    return list.UID();
}

FixedArray<int> IGIndexBuffer::Get(uint32_t id) const
{
    const auto entry = _lists.find(id);
    if (entry == _lists.end())
        return {};
    if (entry->second.lent)
        return entry->second.list;
    Log::Error("IndexBuffer의 " + std::to_string(id) +
               "는 사용중이 아닙니다. Create() 호출해 생성해 주세요!");
    return {};
}

void IGIndexBuffer::Release(uint32_t id)
{
    const auto entry = _lists.find(id);
    if (entry == _lists.end())
    {
        Log::Warning("IndexBuffer의 유효하지 않은 고유코드 입니다.");
        return;
    }
    // Queueing an id twice would lend one list to two holders.
    if (!entry->second.lent)
    {
        Log::Warning("IndexBuffer의 " + std::to_string(id) + "는 이미 Release 됐습니다.");
        return;
    }
    entry->second.lent = false;
    // Emptied on return, because Create hands lists out without clearing them.
    entry->second.list.Clear();
    _usableIds.push_back(id);
}

void IGIndexBuffer::Release(const FixedArray<int>& list)
{
    if (list.IsCreated())
        Release(list.UID());
    else
        Log::Warning("IndexBuffer로 반환하는 객체가 초기화되지 않았습니다.");
}

void IGIndexBuffer::Clear()
{
    if (_lists.empty())
    {
        Log::Warning("IGIndexBuffer가 초기화되지 않은 상태에서는 Clear()는 무시됩니다.");
        return;
    }
    if (UsedCount() > 0)
        Log::Warning("IGIndexBuffer가 초기화되는 과정에서 기존 반환되지 않은 버퍼 " +
                     std::to_string(UsedCount()) + "개를 확인했습니다!");
    for (auto& [id, entry] : _lists)
    {
        entry.lent = false;
        entry.list.Clear();
    }
    // Includes the lists added by Grow, and restores the order of lending whatever order they came
    // back in.
    _usableIds = _originalIds;
}

void IGIndexBuffer::Dispose()
{
    _lists.clear();
    _originalIds.clear();
    _usableIds.clear();
}
}
