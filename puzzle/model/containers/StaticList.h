#pragma once

#include <algorithm>
#include <type_traits>
#include <vector>

namespace game
{
// Gives a list that the whole game shares the name of the class that derives from it:
//     struct IGData::SpawnInfo : StaticList<_game->announcedSpawns> {};
template <auto& ITEMS>
struct StaticList
{
    using T = typename std::remove_reference_t<decltype(ITEMS)>::value_type;

    static void Add(const T& item) { ITEMS.push_back(item); }
    static int Count() { return static_cast<int>(ITEMS.size()); }
    // An empty value beyond the end.
    static T Get(int position) { return Has(position) ? ITEMS[position] : T{}; }
    static bool Contains(const T& item) { return std::ranges::find(ITEMS, item) != ITEMS.end(); }
    // The first such item.
    static void Remove(const T& item)
    {
        RemoveAt(static_cast<int>(std::ranges::find(ITEMS, item) - ITEMS.begin()));
    }
    static void RemoveAt(int position)
    {
        if (Has(position))
            ITEMS.erase(ITEMS.begin() + position);
    }
    static void Clear() { ITEMS.clear(); }

private:
    static bool Has(int position) { return position >= 0 && position < Count(); }
};
}
