#pragma once

#include "framework/core/collections/Hashtable.h"
#include "platform/data/JsonNode.h"
#include "platform/time/Random.h"

#include <algorithm>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace game::QELExtension
{
// ---- Texts that players type. Where one holds any Korean, each of its characters counts 1.5
// in place of 1; lengths are then rounded, halves to the even number.
constexpr float KOR_STRING_LENGTH = 1.5f;

bool CheckLength(std::string_view text, int limit);
// Cut before the character that takes it beyond the limit.
std::string QelShortStr(std::string_view text, int limit, std::string_view ellipsis);
// What others wrote, fit to be shown: line breaks and their like become blanks, and it ends with "..." where
// it is too long.
std::string OneLine(std::string_view text, int limit);

// Special is all but ASCII letters, digits and Hangul syllables.
bool CheckingSpecialText(std::string_view text);
// The fallback when nothing is left, or only a word for nothing; an empty text stays empty.
std::string RemoveSpecialText(std::string_view text, std::string_view fallback);

// ---- Given by the interface, not used by the game
// An existing value stays.
template <class T>
void AddSafely(Hashtable& table, std::string_view key, T&& value)
{
    if (!table.Has(key))
        table.Set(key, std::forward<T>(value));
}
bool CheckAsBoolean(const Hashtable& table, std::string_view key); // Also reads a text.
int32_t CheckAsInt(const Hashtable& table, std::string_view key);  // -1 for no value or another kind

template <class List, class T>
int IndexOf(const List& list, const T& item)
{
    const auto found = std::ranges::find(list, item);
    return found == std::end(list) ? -1 : static_cast<int>(found - std::begin(list));
}

template <class List, class Action>
void ForEach(List&& list, Action&& action)
{
    std::ranges::for_each(list, std::forward<Action>(action));
}

template <class T, class Compare>
void TryAdd(std::set<T, Compare>& set, const std::type_identity_t<T>& value)
{
    set.insert(value);
}

template <class List>
void ShuffleList(List& list)
{
    platform::Random::Shuffle(list);
}

inline platform::JsonNode Clone(const platform::JsonNode& node)
{
    return node;
}
}
