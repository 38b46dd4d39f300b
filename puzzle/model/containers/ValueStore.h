#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <tuple>
#include <utility>

namespace game
{
// Named values. Each type has keys of its own: the int "Score" is not the float "Score".
class ValueStore
{
public:
    // 0, false or an empty text if it was never set.
    template <class T>
    T Get(std::string_view key) const
    {
        const auto& values = Values<T>();
        const auto value = values.find(key);
        return value == values.end() ? T{} : value->second;
    }
    template <class T>
    bool Has(std::string_view key) const
    {
        return Values<T>().contains(key);
    }
    template <class T>
    void Set(std::string_view key, T value)
    {
        auto& values = std::get<Map<T>>(_values);
        if (const auto old = values.find(key); old != values.end())
            old->second = std::move(value);
        else
            values.emplace(key, std::move(value));
    }
    void Clear() { _values = {}; }

private:
    template <class T>
    using Map = std::map<std::string, T, std::less<>>;
    template <class T>
    const Map<T>& Values() const
    {
        return std::get<Map<T>>(_values);
    }

    std::tuple<Map<int>, Map<float>, Map<bool>, Map<std::string>> _values;
};

// One value of a store, which reads and writes like a variable:
//     IGData::Result::Score += EScore::BLOCK_NORMAL;
template <class T>
class StoredValue
{
public:
    constexpr StoredValue(ValueStore& store, const char* key) : _store(store), _key(key) {}
    StoredValue(const StoredValue&) = delete;

    const char* Key() const { return _key; }
    T Get() const { return _store.Get<T>(_key); }
    operator T() const { return Get(); }
    const StoredValue& operator=(T value) const
    {
        _store.Set<T>(_key, std::move(value));
        return *this;
    }
    const StoredValue& operator=(const StoredValue& other) const { return *this = other.Get(); }
    const StoredValue& operator+=(T value) const { return *this = Get() + value; }
    const StoredValue& operator-=(T value) const { return *this = Get() - value; }
    bool operator==(const T& value) const { return Get() == value; }

private:
    ValueStore& _store;
    const char* _key;
};
}
