/*
 * Looks up entries by key and reads them without the caller knowing the stored type. Since
 * std::any yields a value only for its exact type, the readers try a list of types one after
 * another, and at most one of them matches.
 */
#include "framework/core/collections/Hashtable.h"

#include "platform/data/Format.h"
#include "platform/data/JsonNode.h"

namespace game
{
namespace
{
// Hands the value to `take` if it is of one of these types.
template <class... T, class Take>
void TakeOneOf(const Hashtable& table, std::string_view key, Take take)
{
    ((table.Find<T>(key) ? take(*table.Find<T>(key)) : void()), ...);
}

template <class Take>
void TakeWholeNumber(const Hashtable& table, std::string_view key, Take take)
{
    // long and long long are distinct types even where they have the same width, so both have to
    // be listed.
    TakeOneOf<int8_t, uint8_t, short, unsigned short, int, unsigned, long, unsigned long, long long,
              unsigned long long>(table, key, take);
}
}

void Hashtable::Remove(std::string_view key)
{
    if (const auto found = _entries.find(key); found != _entries.end())
        _entries.erase(found);
}

bool Hashtable::HasValue(std::string_view key) const
{
    // Set stores nullptr as an empty std::any, so the key exists but holds nothing.
    const auto found = _entries.find(key);
    return found != _entries.end() && found->second.has_value();
}

std::optional<int64_t> Hashtable::WholeNumber(std::string_view key) const
{
    std::optional<int64_t> found;
    TakeWholeNumber(*this, key,
                    [&](auto number)
                    {
                        // An unsigned value above the int64_t maximum leaves the result empty
                        // instead of wrapping to a negative number.
                        if (std::in_range<int64_t>(number))
                            found = static_cast<int64_t>(number);
                    });
    return found;
}

std::string Hashtable::TextOf(std::string_view key) const
{
    if (const auto* node = Find<platform::JsonNode>(key))
        return node->Text();
    std::string text;
    const auto write = [&](const auto& value) { text = platform::Format("{0}", value); };
    TakeWholeNumber(*this, key, write);
    TakeOneOf<std::string, bool, float, double>(*this, key, write);
    return text;
}
}
