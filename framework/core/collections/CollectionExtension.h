#pragma once

#include "framework/core/collections/Hashtable.h"
#include "platform/time/Random.h"

#include <algorithm>
#include <functional>
#include <iterator>
#include <set>
#include <utility>
#include <vector>

namespace game
{
// Maps here are std::map and its like as well as platform::OrderedMap.
namespace QelCollectionExtension
{
// The key's value, or null.
template <class Map, class Key>
auto* GetOrNull(Map& map, const Key& key)
{
    if constexpr (requires { map.Find(key); })
        return map.Find(key);
    else
    {
        const auto found = map.find(key);
        return found == map.end() ? nullptr : &found->second;
    }
}

// False if the key, or the value in a list, is there already.
template <class Map, class Key, class Value>
bool TryAdd(Map& map, const Key& key, Value&& value)
{
    if (GetOrNull(map, key))
        return false;
    map[key] = std::forward<Value>(value);
    return true;
}
template <class T>
bool TryAdd(std::vector<T>& list, const std::type_identity_t<T>& value)
{
    if (std::ranges::find(list, value) != list.end())
        return false;
    list.push_back(value);
    return true;
}

// ---- Given by the interface, not used by the game
template <class Map, class Key, class Value>
auto GetOrDefault(const Map& map, const Key& key, Value fallback)
    -> std::remove_cvref_t<decltype(*GetOrNull(map, key))>
{
    const auto* value = GetOrNull(map, key);
    return value ? *value : std::move(fallback);
}

template <class Map, class Key, class Value>
void AddOrAssign(Map& map, const Key& key, Value&& value)
{
    map[key] = std::forward<Value>(value);
}

// Appends to the list under the key.
template <class Map, class Key, class Value>
void AddByList(Map& map, const Key& key, Value&& value)
{
    map[key].push_back(std::forward<Value>(value));
}

template <class Sequence, class Compare = std::less<>>
auto ToHashSet(const Sequence& sequence, Compare compare = {})
{
    using T = std::iter_value_t<decltype(std::begin(sequence))>;
    return std::set<T, Compare>(std::begin(sequence), std::end(sequence), compare);
}
}

namespace CollectionExtension
{
template <class T>
struct Plain
{
    using Type = T;
};
template <class K, class V>
struct Plain<std::pair<const K, V>>
{
    using Type = std::pair<K, V>;
};

// Picks any element, each as likely as the others; of a map, a pair of key and value. Gives the default value
// if there is none.
template <class Collection>
auto GetRandom(const Collection& collection)
{
    using T = typename Plain<std::iter_value_t<decltype(std::begin(collection))>>::Type;
    const auto count = std::distance(std::begin(collection), std::end(collection));
    if (count == 0)
        return T{};
    return T(*std::next(std::begin(collection), platform::Random::Range(0, static_cast<int>(count))));
}

// ---- Given by the interface, not used by the game
// Makes so many picks, none of them repeated until more than half of the list has had its turn.
template <class T>
std::vector<T> GetSpreadRandom(const std::vector<T>& list, int count)
{
    std::vector<T> picks;
    std::vector<T> recent;
    while (!list.empty() && std::ssize(picks) < count)
    {
        if (recent.size() > list.size() / 2)
            recent.clear();
        std::vector<T> rest;
        std::ranges::copy_if(list, std::back_inserter(rest), [&](const T& value)
                             { return std::ranges::find(recent, value) == recent.end(); });
        picks.push_back(GetRandom(rest));
        recent.push_back(picks.back());
    }
    return picks;
}

// The value of a key when it is a T; otherwise false and T's default.
template <class T>
bool TryGetValue(const Hashtable& table, std::string_view key, T& value)
{
    const T* found = table.Find<T>(key);
    value = found ? *found : T{};
    return found != nullptr;
}
// The first element that matches; otherwise false and T's default.
template <class T, class Predicate>
    requires std::predicate<Predicate, const T&>
bool TryGetValue(const std::vector<T>& list, Predicate matches, T& value)
{
    const auto found = std::ranges::find_if(list, matches);
    value = found != list.end() ? *found : T{};
    return found != list.end();
}
}

namespace QelCollectionExtension
{
template <class Sequence>
auto RandomElement(const Sequence& sequence)
{
    return CollectionExtension::GetRandom(sequence);
}
}
}
