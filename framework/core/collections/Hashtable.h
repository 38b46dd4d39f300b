#pragma once

#include <any>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

namespace game
{
// Values of any kind under text keys: the parameters of popups and pages, the news of observed
// events. It is handed on as a HashtablePtr, because whoever opened a popup reads its results here.
class Hashtable
{
public:
    // Texts are kept as std::string, nullptr as an entry without a value.
    template <class T>
    void Set(std::string_view key, T&& value)
    {
        _entries.insert_or_assign(std::string(key), Box(std::forward<T>(value)));
    }
    void Remove(std::string_view key);
    bool Has(std::string_view key) const { return _entries.contains(key); }
    bool HasValue(std::string_view key) const; // False for an entry without a value.
    size_t Count() const { return _entries.size(); }

    // The value of a key if it is of exactly that type.
    template <class T>
    const T* Find(std::string_view key) const
    {
        const auto found = _entries.find(key);
        return found == _entries.end() ? nullptr : std::any_cast<T>(&found->second);
    }
    // Also reads a whole number of any type as any number that can hold it.
    template <class T>
    std::optional<T> Read(std::string_view key) const
    {
        if (const T* value = Find<T>(key))
            return *value;
        if constexpr (std::is_arithmetic_v<T> && !std::is_same_v<T, bool>)
        {
            const std::optional<int64_t> number = WholeNumber(key);
            if (number && Holds<T>(*number))
                return static_cast<T>(*number);
        }
        return std::nullopt;
    }
    bool IsTrue(std::string_view key) const { return Read<bool>(key) == true; } // False if there is none.
    // How a text, number, truth value or JSON node is written; empty for all else.
    std::string TextOf(std::string_view key) const;

    template <class T>
    static std::any Box(T&& value)
    {
        if constexpr (std::is_same_v<std::decay_t<T>, std::any>)
            return std::forward<T>(value);
        else if constexpr (std::is_null_pointer_v<std::decay_t<T>>)
            return {};
        else if constexpr (std::is_convertible_v<T, std::string_view>)
            return std::string(std::string_view(value));
        else
            return std::any(std::forward<T>(value));
    }

private:
    std::optional<int64_t> WholeNumber(std::string_view key) const;
    template <class T>
    static bool Holds(int64_t number)
    {
        if constexpr (std::is_floating_point_v<T>)
            return true;
        else
            return std::in_range<T>(number);
    }

    std::map<std::string, std::any, std::less<>> _entries;
};

using HashtablePtr = std::shared_ptr<Hashtable>;
}
