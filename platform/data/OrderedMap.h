#pragma once

#include <cstdint>
#include <functional>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace platform
{
// A map that keeps the order in which its keys came; replacing a value keeps the key's place.
// Texts are looked up without a copy. Pointers to values hold until a key is added or removed.
template <class K, class V>
class OrderedMap
{
public:
    using Entry = std::pair<K, V>; // A loop may change values, but not keys.

    size_t Size() const { return _entries.size(); }
    bool IsEmpty() const { return _entries.empty(); }
    auto begin() { return _entries.begin(); }
    auto end() { return _entries.end(); }
    auto begin() const { return _entries.begin(); }
    auto end() const { return _entries.end(); }
    // By place, from 0.
    Entry& At(size_t place) { return _entries.at(place); }
    const Entry& At(size_t place) const { return _entries.at(place); }

    template <class Q>
    const V* Find(const Q& key) const
    {
        const size_t place = Place(key);
        return place == NOWHERE ? nullptr : &_entries[place].second;
    }
    template <class Q>
    V* Find(const Q& key)
    {
        return const_cast<V*>(std::as_const(*this).Find(key));
    }
    template <class Q>
    bool Contains(const Q& key) const
    {
        return Place(key) != NOWHERE;
    }

    // The value under the key, made when there is none.
    V& operator[](const K& key)
    {
        V* found = Find(key);
        return found ? *found : Append(key, V{});
    }

    V& Set(K key, V value)
    {
        V* found = Find(key);
        if (!found)
            return Append(std::move(key), std::move(value));
        *found = std::move(value);
        return *found;
    }

    template <class Q>
    bool Remove(const Q& key)
    {
        const size_t place = Place(key);
        if (place == NOWHERE)
            return false;
        _entries.erase(_entries.begin() + static_cast<std::ptrdiff_t>(place));
        for (uint32_t& slot : _slots)
        {
            if (slot == place)
                slot = REMOVED;
            else if (slot > place && slot < REMOVED)
                --slot;
        }
        return true;
    }

    void Clear()
    {
        _entries.clear();
        _slots.clear();
        _usedSlots = 0;
    }

private:
    static constexpr size_t NOWHERE = static_cast<size_t>(-1);
    static constexpr uint32_t FREE = 0xFFFFFFFF;
    static constexpr uint32_t REMOVED = 0xFFFFFFFE;
    static constexpr size_t SMALL = 8; // Up to this size a plain search is faster than hashing.

    template <class Q>
    static size_t Hash(const Q& key)
    {
        if constexpr (std::is_convertible_v<const Q&, std::string_view>)
            return std::hash<std::string_view>()(key);
        else
            return std::hash<K>()(key);
    }

    template <class Q>
    size_t Place(const Q& key) const
    {
        if (_slots.empty())
        {
            for (size_t place = 0; place < _entries.size(); ++place)
                if (_entries[place].first == key)
                    return place;
            return NOWHERE;
        }
        for (size_t slot = Hash(key);; ++slot)
        {
            const uint32_t place = _slots[slot & (_slots.size() - 1)];
            if (place == FREE)
                return NOWHERE;
            if (place != REMOVED && _entries[place].first == key)
                return place;
        }
    }

    V& Append(K key, V value)
    {
        _entries.emplace_back(std::move(key), std::move(value));
        if (!_slots.empty() || _entries.size() > SMALL)
        {
            if (2 * (_usedSlots + 1) > _slots.size())
                Rehash();
            else
                Index(_entries.size() - 1);
        }
        return _entries.back().second;
    }

    void Rehash()
    {
        size_t size = 4 * SMALL;
        while (size < 4 * _entries.size())
            size *= 2;
        _slots.assign(size, FREE);
        _usedSlots = 0;
        for (size_t place = 0; place < _entries.size(); ++place)
            Index(place);
    }

    void Index(size_t place)
    {
        size_t slot = Hash(_entries[place].first);
        while (_slots[slot & (_slots.size() - 1)] != FREE)
            ++slot;
        _slots[slot & (_slots.size() - 1)] = static_cast<uint32_t>(place);
        ++_usedSlots;
    }

    std::vector<Entry> _entries;
    std::vector<uint32_t> _slots; // Places by hash. Their number is a power of two; a small map has none.
    size_t _usedSlots = 0;        // Includes the removed ones.
};
}
