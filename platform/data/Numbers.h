#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace platform
{
// The whole text as a number, white space around it aside; none when it is no number of this
// type or doesn't fit. Fractions may hold an exponent and commas between their digits.
// For uint8_t, int, unsigned, int64_t, uint64_t, float and double.
template <class T>
std::optional<T> ParseNumber(std::string_view text);

// "true" and "false" in any letter case, white space around them aside.
std::optional<bool> ParseBool(std::string_view text);

// Plain decimals, as few digits as give the same number again: 0.1, 1600000000123, -2.5.
std::string NumberText(double value);
std::string NumberText(float value);
}
