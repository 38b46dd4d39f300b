/*
 * Converts between numbers and text with std::from_chars and std::to_chars, so the locale doesn't
 * change a result. Parsing first tidies a copy of the text, as std::from_chars takes neither a
 * plus sign, commas nor white space before a number.
 */
#include "platform/data/Numbers.h"

#include "platform/data/Text.h"

#include <charconv>

namespace platform
{
namespace
{
template <class T>
std::string Shortest(T value)
{
    if (std::isnan(value))
        return "NaN";
    if (std::isinf(value))
        return value > 0 ? "Infinity" : "-Infinity";
    // Fixed notation writes out every zero, so 1e300 takes 301 characters.
    std::array<char, 400> digits;
    const auto end = std::to_chars(digits.begin(), digits.end(), value, std::chars_format::fixed).ptr;
    return std::string(digits.begin(), end);
}
}

template <class T>
std::optional<T> ParseNumber(std::string_view text)
{
    std::string digits(Trim(text));
    if constexpr (std::is_floating_point_v<T>)
        std::erase(digits, ',');
    const char* begin = digits.data();
    const char* end = begin + digits.size();
    // With "+-5" the plus stays, so that parsing fails instead of giving -5.
    if (digits.size() > 1 && digits[0] == '+' && digits[1] != '-')
        ++begin;

    T value{};
    const auto [rest, error] = std::from_chars(begin, end, value);
    // Refuses a remainder, as in "12px", and a number out of range, as 256 is for uint8_t.
    if (error != std::errc() || rest != end)
        return std::nullopt;
    // For fractions std::from_chars also takes "inf" and "nan".
    if constexpr (std::is_floating_point_v<T>)
        if (!std::isfinite(value))
            return std::nullopt;
    return value;
}

template std::optional<uint8_t> ParseNumber(std::string_view);
template std::optional<int> ParseNumber(std::string_view);
template std::optional<unsigned> ParseNumber(std::string_view);
template std::optional<int64_t> ParseNumber(std::string_view);
template std::optional<uint64_t> ParseNumber(std::string_view);
template std::optional<float> ParseNumber(std::string_view);
template std::optional<double> ParseNumber(std::string_view);

std::optional<bool> ParseBool(std::string_view text)
{
    const std::string_view word = Trim(text);
    if (EqualsNoCase(word, "true"))
        return true;
    if (EqualsNoCase(word, "false"))
        return false;
    return std::nullopt;
}

std::string NumberText(double value)
{
    return Shortest(value);
}

std::string NumberText(float value)
{
    // Stays in float: as a double, 0.1f would come out as 0.10000000149011612.
    return Shortest(value);
}
}
