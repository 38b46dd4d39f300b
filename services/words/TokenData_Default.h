#pragma once

#include <optional>
#include <string>
#include <vector>

namespace game::QelBannedWords
{
// One list of banned words, sorted, so that a text is searched for all of them at once.
class TokenData_Default
{
public:
    struct Hit
    {
        size_t position;
        size_t length;
    };

    explicit TokenData_Default(std::u16string_view commaSeparated);

    std::optional<Hit> FindIn(std::u16string_view text) const; // The leftmost one.

    int64_t Frequency = 1; // How often the list was asked for.

private:
    size_t LengthOfTokenAtStart(std::u16string_view text) const; // 0 if there is none.

    std::vector<std::u16string> _tokens;
};
}
