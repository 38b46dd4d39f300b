#pragma once

#include "framework/core/collections/CollectionExtension.h"
#include "platform/data/NamedEnum.h"
#include "platform/data/Text.h"
#include "platform/draw/Color.h"
#include "platform/scene/Vec.h"

#include <cstdint>
#include <set>
#include <string>
#include <string_view>
#include <vector>

// Lenient reading of what servers, tables and files say, and small changes of values.
namespace game::QelExtensionMethod
{
// Also true for the words "null" and "none" in any letter case, which servers send for no value.
bool IsNullOrEmpty(std::string_view text);
template <class Collection>
    requires requires(const Collection& c) { c.begin(), c.empty(); } &&
             (!std::is_convertible_v<const Collection&, std::string_view>)
bool IsNullOrEmpty(const Collection& collection)
{
    return collection.empty();
}

// These give 0 or false for an empty text and for what is no such number or word.
int32_t ToInt(std::string_view text);
int64_t ToLong(std::string_view text);
float ToFloat(std::string_view text);
double ToDouble(std::string_view text);
uint8_t ToByte(std::string_view text);
bool ToBool(std::string_view text);
inline int32_t IntValue(std::string_view text)
{
    return ToInt(text);
}
inline int64_t LongValue(std::string_view text)
{
    return ToLong(text);
}
inline float FloatValue(std::string_view text)
{
    return ToFloat(text);
}
inline double DoubleValue(std::string_view text)
{
    return ToDouble(text);
}
inline uint8_t ByteValue(std::string_view text)
{
    return ToByte(text);
}

std::string Join(const std::vector<std::string>& texts, std::string_view delimiter);
// Cut before the character that takes the text beyond the limit: ASCII counts 1, all others 2.
std::string ToShortStr(std::string_view text, int limit, std::string_view ellipsis);

// The version in a description such as "Android OS 9 / API-28": trailing digits and dots,
// else the first three numbers with dots between them.
std::string ParseOSVersion(std::string_view description);
// "all" and "ALL" in the set hold for everything.
bool CheckMarket(const std::set<std::string>& markets, const std::string& market);
bool CheckCountry(const std::set<std::string>& countries, const std::string& country);

// Adds the value; replaces an older one only where `replaces` (old value, new value) agrees.
template <class Map, class Key, class Value, class Predicate>
void AddOrAssign(Map& map, const Key& key, Value&& value, Predicate replaces)
{
    const auto* old = QelCollectionExtension::GetOrNull(map, key);
    if (!old || replaces(*old, value))
        map[key] = std::forward<Value>(value);
}
template <class T>
void AddOrAssign(Hashtable& table, std::string_view key, T&& value)
{
    table.Set(key, std::forward<T>(value));
}
// Trades elements between the two halves only: half of them change sides in five rounds.
template <class List>
void ShuffleList(List& list)
{
    const int half = static_cast<int>(std::ssize(list)) / 2;
    for (int pass = 0; pass < 5; ++pass)
        for (int i = 0; i < half; ++i)
            std::swap(list[i], list[half + platform::Random::Range(0, half)]);
}

// ---- Given by the interface, not used by the game
// The first value whose name is the text, letter case and blanks around it aside.
template <platform::NamedEnum E>
E ToEnum(std::string_view text, E fallback)
{
    for (const E value : platform::EnumValues<E>())
        if (platform::EqualsNoCase(platform::EnumName(value), platform::Trim(text)))
            return value;
    return fallback;
}

template <class T>
std::vector<T> Clone(const std::vector<T>& list)
{
    return list;
}

inline platform::Color SetAlpha(const platform::Color& color, float a)
{
    return {color.r, color.g, color.b, a};
}
inline platform::Vec2 SetX(platform::Vec2 vector, float x)
{
    return {x, vector.y};
}
inline platform::Vec3 SetY(const platform::Vec3& vector, float y)
{
    return {vector.x, y, vector.z};
}
inline platform::Vec3 SetZ(const platform::Vec3& vector, float z)
{
    return {vector.x, vector.y, z};
}
}
