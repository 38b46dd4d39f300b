/*
 * Splits a comma-separated list into sorted tokens and finds the leftmost place in a text where
 * one begins. Sorting lets a growing prefix of the text be looked up by binary search.
 */
#include "services/words/TokenData_Default.h"

#include <algorithm>

namespace game::QelBannedWords
{
TokenData_Default::TokenData_Default(std::u16string_view commaSeparated)
{
    for (size_t start = 0, end = 0; start < commaSeparated.size(); start = end + 1)
    {
        end = std::min(commaSeparated.find(u',', start), commaSeparated.size());
        // Empty pieces are skipped, so "a,,b" gives two tokens and FindIn can compare first
        // characters.
        if (end > start)
            _tokens.emplace_back(commaSeparated.substr(start, end - start));
    }
    std::ranges::sort(_tokens);
}

std::optional<TokenData_Default::Hit> TokenData_Default::FindIn(std::u16string_view text) const
{
    if (_tokens.empty())
        return std::nullopt;
    for (size_t position = 0; position < text.size(); ++position)
    {
        if (text[position] < _tokens.front()[0] || text[position] > _tokens.back()[0])
            continue;
        if (const size_t length = LengthOfTokenAtStart(text.substr(position)))
            return Hit{position, length};
    }
    return std::nullopt;
}

size_t TokenData_Default::LengthOfTokenAtStart(std::u16string_view text) const
{
    auto candidate = _tokens.begin();
    for (size_t length = 1; length <= text.size(); ++length)
    {
        const std::u16string_view start = text.substr(0, length);
        // A longer prefix never sorts before a shorter one, so the search goes on from the last
        // candidate. With "ab" and "abc" in the list, "abcd" ends at length 2: the shortest token
        // wins.
        candidate = std::lower_bound(candidate, _tokens.end(), start);
        if (candidate == _tokens.end() || !candidate->starts_with(start))
            return 0;
        if (candidate->size() == length)
            return length;
    }
    return 0;
}
}
