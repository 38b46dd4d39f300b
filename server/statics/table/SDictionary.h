#pragma once

#include "platform/data/Format.h"
#include "platform/data/OrderedMap.h"
#include "platform/device/Log.h"

#include <concepts>
#include <vector>

namespace game::ServerStatics
{
template <class V, class K>
concept ISData = requires(V row) {
    { row.GetKey() } -> std::convertible_to<K>;
    row.OnSyncEnd();
};

struct SVersion
{
    int version = 0;
};

// A table that is filled in two steps: rows are gathered in `data`, and OnSyncEnd sorts them in.
// Given by the interface, not used by the game.
template <class K, ISData<K> V>
class SDictionary : public SVersion
{
public:
    std::vector<V> data;

    // Null, with an error in the log, for a key without a row.
    const V* operator[](const K& key) const
    {
        const V* row = TryGetValue(key);
        if (!row)
            platform::Log::Error(platform::Format("{0} not contains key - {1}", "SDictionary", key));
        return row;
    }
    const V* TryGetValue(const K& key) const { return _dic.Find(key); }
    bool ContainsKey(const K& key) const { return _dic.Contains(key); }
    size_t Count() const { return _dic.Size(); }
    std::vector<K> Keys() const { return Each(&Entry::first); }
    std::vector<V> Values() const { return Each(&Entry::second); }

    void Clear()
    {
        data.clear();
        _dic.Clear();
    }
    void OnSyncEnd()
    {
        _dic.Clear();
        for (V& row : data)
        {
            row.OnSyncEnd();
            const K key = row.GetKey();
            _dic.Set(key, std::move(row));
        }
        data.clear();
    }

private:
    using Entry = std::pair<K, V>;

    template <class T>
    std::vector<T> Each(T Entry::* part) const
    {
        std::vector<T> parts;
        for (const Entry& entry : _dic)
            parts.push_back(entry.*part);
        return parts;
    }

    platform::OrderedMap<K, V> _dic;
};
}
