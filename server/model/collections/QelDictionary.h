#pragma once

#include "platform/data/OrderedMap.h"
#include "server/model/collections/QelCollection.h"

#include <stdexcept>

namespace game
{
// Records by their keys, in the order in which those came.
template <class T>
class QelDictionary : public QelCollection
{
public:
    using Value = std::shared_ptr<T>;
    using QelCollection::QelCollection;

    size_t Count() const { return _values.Size(); }
    auto begin() const { return _values.begin(); }
    auto end() const { return _values.end(); }
    bool ContainsKey(std::string_view key) const { return _values.Contains(key); }
    // None for a missing key.
    Value Find(std::string_view key) const
    {
        const Value* found = _values.Find(key);
        return found ? *found : nullptr;
    }
    // Throws std::out_of_range for one.
    Value operator[](std::string_view key) const
    {
        if (!ContainsKey(key))
            throw std::out_of_range(Message() + " has no " + std::string(key));
        return Find(key);
    }

    // ---- Changes by the client
    void Set(std::string key, Value value) // Doesn't stamp the value.
    {
        _values.Set(std::move(key), std::move(value));
        SendMessage();
    }
    void Add(std::string key, Value value)
    {
        AddByServer(std::move(key), std::move(value));
        SendMessage();
    }
    void Remove(std::string_view key)
    {
        RemoveByServer(key);
        SendMessage();
    }
    void Clear()
    {
        ClearFromServer();
        SendMessage();
    }

    // ---- Silent ones
    // Both ways of adding throw std::invalid_argument for a key that is there.
    void AddByServer(std::string key, Value value)
    {
        SetMessage(value);
        if (ContainsKey(key))
            throw std::invalid_argument(Message() + " has " + key + " already");
        _values.Set(std::move(key), std::move(value));
    }
    void SetByServer(std::string key, Value value) // A key that is there keeps its place.
    {
        SetMessage(value);
        _values.Set(std::move(key), std::move(value));
    }
    void RemoveByServer(std::string_view key) { _values.Remove(key); }
    void ClearFromServer() { _values.Clear(); }

private:
    platform::OrderedMap<std::string, Value> _values;
};

template <class T>
using QelSetOfSets = QelDictionary<QelDictionary<T>>;
}
