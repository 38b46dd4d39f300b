#pragma once

#include <algorithm>
#include <vector>

namespace game
{
// A list that the whole game shares, reached through the name of the class that derives from it:
//     struct SpawnInfo : StaticList<SpawnInfo, int> {};
template <class Owner, class T>
struct StaticList
{
    static void Add(const T& item) { _items.push_back(item); }
    static int Count() { return static_cast<int>(_items.size()); }
    // An empty value beyond the end.
    static T Get(int position) { return Has(position) ? _items[position] : T{}; }
    static bool Contains(const T& item) { return std::ranges::find(_items, item) != _items.end(); }
    // The first such item.
    static void Remove(const T& item)
    {
        RemoveAt(static_cast<int>(std::ranges::find(_items, item) - _items.begin()));
    }
    static void RemoveAt(int position)
    {
        if (Has(position))
            _items.erase(_items.begin() + position);
    }
    static void Clear() { _items.clear(); }

private:
    static bool Has(int position) { return position >= 0 && position < Count(); }

    static inline std::vector<T> _items;
};
}
