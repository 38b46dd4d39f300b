#pragma once

#include "puzzle/model/containers/FixedArray.h"

#include <cstdint>
#include <unordered_map>
#include <vector>

namespace game
{
// Lends lists of cells by id, so that an event record carries four bytes and not a list.
// Whoever handles such a record last gives its lists back. Lists are made once and reused;
// when all are lent, the pool doubles.
class IGIndexBuffer
{
public:
    // `count` lists, each with room for every cell of a view.
    explicit IGIndexBuffer(int count);

    // An empty list, or a copy of the source. The id is the list's UID.
    uint32_t Create(FixedArray<int>& list);
    uint32_t Create(FixedArray<int>& list, std::span<const int> source);
    FixedArray<int> Create();
    FixedArray<int> Create(std::span<const int> source);

    // The null list when the id is not lent.
    FixedArray<int> Get(uint32_t id) const;

    void Release(uint32_t id);
    void Release(const FixedArray<int>& list);

    // Takes back all lists and reports those that nobody has returned.
    void Clear();

    int UsedCount() const { return static_cast<int>(_lists.size() - _usableIds.size()); }

    // ---- Given by the interface, not used by the game
    // Frees all lists; the pool stays empty.
    void Dispose();

private:
    struct Entry
    {
        FixedArray<int> list;
        bool lent = false;
    };

    std::vector<uint32_t> MakeLists(int count);
    void Grow();

    std::unordered_map<uint32_t, Entry> _lists;
    std::vector<uint32_t> _originalIds; // In the order in which the lists were made.
    std::vector<uint32_t> _usableIds;
};
}
