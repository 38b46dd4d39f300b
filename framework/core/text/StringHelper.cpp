/*
 * Splits, replaces and hashes text. Split returns views into the caller's text, which must outlive
 * them; ReplaceAll changes its argument in place.
 */
#include "framework/core/text/StringHelper.h"

#include "platform/data/Text.h"

namespace game
{
std::vector<std::string_view> StringHelper::Split(std::string_view text, char separator)
{
    std::vector<std::string_view> parts;
    // "a,,b" gives "a", "" and "b". The last part is pushed before npos ends the loop, so an empty
    // text gives one empty part.
    for (size_t end = 0; end != text.npos; text.remove_prefix(std::min(end + 1, text.size())))
    {
        end = text.find(separator);
        parts.push_back(text.substr(0, end));
    }
    return parts;
}

void StringHelper::ReplaceAll(std::string& text, std::string_view old, std::string_view with)
{
    // Going on behind the inserted text keeps a replacement that contains `old` from being
    // replaced again.
    for (size_t place = text.find(old); place != text.npos; place = text.find(old, place + with.size()))
        text.replace(place, old.size(), with);
}

int32_t StringHelper::HashCode(std::string_view text)
{
    // Unsigned, because the sums are meant to wrap, and signed overflow would be undefined.
    uint32_t sums[] = {5381, 5381}; // One for the units at even places, one for those at odd places.
    size_t place = 0;
    for (const char16_t unit : platform::ToUtf16(text))
    {
        uint32_t& sum = sums[place++ % 2];
        sum = sum * 33 ^ unit;
    }
    return static_cast<int32_t>(sums[0] + sums[1] * 1566083941);
}
}
