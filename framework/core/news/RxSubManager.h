#pragma once

#include "platform/time/Subject.h"

#include <map>
#include <memory>
#include <optional>
#include <typeindex>

namespace game
{
// Streams of different kinds by key, for a manager that offers many.
// Given by the interface, not used by the game.
template <class TKey>
class RxSubManager
{
public:
    // False when the key is taken.
    template <class T>
    bool AddSubject(TKey key)
    {
        return _subjects.try_emplace(key, Entry{typeid(T), std::make_shared<platform::Subject<T>>()}).second;
    }

    // Sends to the stream. Null for a key that is unknown or of another type.
    template <class T>
    platform::Subject<T>* GetSub(TKey key) const
    {
        const auto found = _subjects.find(key);
        const bool fits = found != _subjects.end() && found->second.type == typeid(T);
        return fits ? static_cast<platform::Subject<T>*>(found->second.subject.get()) : nullptr;
    }
    template <class T>
    const platform::Stream<T>* GetStream(TKey key) const
    {
        return GetSub<T>(key);
    }
    std::optional<std::type_index> GetType(TKey key) const
    {
        const auto found = _subjects.find(key);
        return found == _subjects.end() ? std::nullopt : std::optional(found->second.type);
    }

    bool DisposeSub(TKey key) { return _subjects.erase(key) > 0; }
    void DisposeAll() { _subjects.clear(); }

private:
    struct Entry
    {
        std::type_index type;
        std::shared_ptr<void> subject;
    };

    std::map<TKey, Entry> _subjects;
};
}
