#pragma once

#include <string>
#include <string_view>

namespace platform
{
// Texts are UTF-8. Where lengths and places count UTF-16 units, turn them into UTF-16 and back.

constexpr bool IsDigit(char c)
{
    return c >= '0' && c <= '9';
}
std::string_view Trim(std::string_view text);
// These three know the letter case of A to Z only.
std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
bool EqualsNoCase(std::string_view a, std::string_view b);

// Malformed parts become U+FFFD.
std::u16string ToUtf16(std::string_view text);
std::string ToUtf8(std::u16string_view text);
size_t Utf16Length(std::string_view text);

// The Unicode general category by its two letters: "Lu", "Nd", "Cc", "So", ...
std::string_view UnicodeCategory(char32_t character);
}
