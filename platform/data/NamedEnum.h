#pragma once

#include "platform/data/OrderedMap.h"

#include <concepts>
#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

// An enum that knows the names of its values. The list is written as in any enum:
//
//     NAMED_ENUM(EDeploy, int, DEV, DEV_STABLE, STAGE = 5, SERVICE);
//
//     EnumName(EDeploy::STAGE)           "STAGE", empty for a value without name
//     EnumValue<EDeploy>("SERVICE")      EDeploy::SERVICE, none for an unknown name
//     EnumValues<EDeploy>()              all of them in the order of the list
#define NAMED_ENUM(Name, Type, ...) NAMED_ENUM_AS(inline, Name, Type, __VA_ARGS__)
// The same inside a class.
#define NAMED_MEMBER_ENUM(Name, Type, ...) NAMED_ENUM_AS(friend, Name, Type, __VA_ARGS__)

// The list is used twice: for the enum, and to declare variables that count like enumerators.
#define NAMED_ENUM_AS(scope, Name, Type, ...)                                                                \
    enum class Name : Type                                                                                   \
    {                                                                                                        \
        __VA_ARGS__                                                                                          \
    };                                                                                                       \
    scope const platform::EnumTable& EnumTableOf(Name)                                                       \
    {                                                                                                        \
        static const platform::EnumTable TABLE(#__VA_ARGS__,                                                 \
                                               []                                                            \
                                               {                                                             \
                                                   _Pragma("clang diagnostic push")                          \
                                                       _Pragma("clang diagnostic ignored \"-Wshadow\"")      \
                                                           platform::EnumCounter __VA_ARGS__;                \
                                                   _Pragma("clang diagnostic pop")                           \
                                               });                                                           \
        return TABLE;                                                                                        \
    }                                                                                                        \
    static_assert(true)

namespace platform
{
class EnumTable
{
public:
    // `list` is the text of the enum's list; `count` declares an EnumCounter for each entry.
    EnumTable(std::string_view list, void (*count)());

    const OrderedMap<std::string_view, int64_t>& Values() const { return _values; }
    std::string_view Name(int64_t value) const;

private:
    OrderedMap<std::string_view, int64_t> _values;
    OrderedMap<int64_t, std::string_view> _names;
};

// Takes its value as an enumerator does: the given one, else one more than the last.
class EnumCounter
{
public:
    EnumCounter();
    EnumCounter(int64_t value);
    EnumCounter(const EnumCounter& other) : EnumCounter(other._value) {}
    operator int64_t() const { return _value; }

private:
    int64_t _value;
};

template <class E>
concept NamedEnum = requires(E value) {
    { EnumTableOf(value) } -> std::same_as<const EnumTable&>;
};

template <NamedEnum E>
std::string_view EnumName(E value)
{
    return EnumTableOf(value).Name(static_cast<int64_t>(value));
}

template <NamedEnum E>
std::optional<E> EnumValue(std::string_view name)
{
    const int64_t* value = EnumTableOf(E{}).Values().Find(name);
    return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}

template <NamedEnum E>
std::vector<E> EnumValues()
{
    std::vector<E> values;
    for (const auto& [name, value] : EnumTableOf(E{}).Values())
        values.push_back(static_cast<E>(value));
    return values;
}
}
