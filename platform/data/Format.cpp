#include "platform/data/Format.h"

#include "platform/data/Numbers.h"

#include <charconv>

namespace platform
{
namespace
{
constexpr int MAX_DECIMALS = 99;

// A number cut into its written parts.
struct Digits
{
    bool negative = false;
    std::string whole; // Has no leading zeros, and is empty for 0.
    std::string decimals;
};

// How a number is to be written.
struct Pattern
{
    size_t minWhole = 1;
    size_t minDecimals = 0;
    int maxDecimals = 0;
    bool grouped = false;
};

Digits Split(std::string_view text)
{
    Digits digits;
    digits.negative = text.starts_with('-') && text.find_first_of("123456789") != std::string_view::npos;
    text.remove_prefix(text.starts_with('-'));
    const size_t point = std::min(text.find('.'), text.size());
    const std::string_view whole = text.substr(0, point);
    digits.whole = whole.substr(std::min(whole.find_first_not_of('0'), whole.size()));
    digits.decimals = text.substr(std::min(point + 1, text.size()));
    return digits;
}

std::string Rounded(double value, int decimals)
{
    std::array<char, 420> text;
    return {text.begin(),
            std::to_chars(text.begin(), text.end(), value, std::chars_format::fixed, decimals).ptr};
}

std::string Write(Digits digits, const Pattern& pattern)
{
    std::string text = digits.whole;
    if (text.size() < pattern.minWhole)
        text.insert(0, pattern.minWhole - text.size(), '0');
    if (pattern.grouped)
        for (size_t place = text.size(); place > 3; place -= 3)
            text.insert(place - 3, ",");

    digits.decimals.resize(std::max(digits.decimals.size(), pattern.minDecimals), '0');
    while (digits.decimals.size() > pattern.minDecimals && digits.decimals.ends_with('0'))
        digits.decimals.pop_back();
    if (!digits.decimals.empty())
        text += "." + digits.decimals;
    return (digits.negative ? "-" : "") + text;
}

[[noreturn]] void Refuse(std::string_view spec)
{
    throw FormatError("Unknown number format \"" + std::string(spec) + "\"");
}

// Forms like 00, #,##0 and 0.0#.
Pattern ReadPattern(std::string_view spec)
{
    const size_t point = std::min(spec.find('.'), spec.size());
    std::string whole(spec.substr(0, point));
    const std::string_view decimals = spec.substr(std::min(point + 1, spec.size()));

    Pattern pattern;
    pattern.grouped = std::erase(whole, ',') > 0;
    const size_t firstZero = std::min(whole.find('0'), whole.size());
    pattern.minWhole = whole.size() - firstZero;
    pattern.minDecimals = decimals.find_last_of('0') + 1; // Without a zero this is 0.
    pattern.maxDecimals = static_cast<int>(decimals.size());
    if (whole.find_first_not_of("0#") != std::string::npos ||
        decimals.find_first_not_of("0#") != std::string_view::npos || decimals.size() > MAX_DECIMALS)
        Refuse(spec);
    return pattern;
}

std::string Hexadecimal(uint64_t value, size_t minDigits, bool upper)
{
    std::array<char, 16> digits;
    std::string text(digits.begin(), std::to_chars(digits.begin(), digits.end(), value, 16).ptr);
    if (upper)
        std::ranges::transform(text, text.begin(), [](char c) { return c >= 'a' ? c - 'a' + 'A' : c; });
    return text.size() < minDigits ? std::string(minDigits - text.size(), '0') + text : text;
}

template <class T>
std::string FormatNumber(T value, std::string_view spec)
{
    constexpr bool IS_WHOLE = std::is_integral_v<T>;
    const auto written = [&](const Pattern& pattern)
    {
        if constexpr (IS_WHOLE)
            return Write(Split(std::to_string(value)), pattern);
        else if (!std::isfinite(value))
            return NumberText(value);
        else
            return Write(Split(Rounded(value, pattern.maxDecimals)), pattern);
    };

    const char letter = spec[0];
    if (std::strchr("0#,.", letter))
        return written(ReadPattern(spec));

    const std::string_view countText = spec.substr(1);
    const std::optional<uint8_t> count = ParseNumber<uint8_t>(countText);
    if ((!count && !countText.empty()) || count > MAX_DECIMALS)
        Refuse(spec);
    switch (letter)
    {
    case 'F':
    case 'f':
    case 'N':
    case 'n':
    {
        const int decimals = count.value_or(2);
        const bool grouped = letter == 'N' || letter == 'n';
        return written({1, static_cast<size_t>(decimals), decimals, grouped});
    }
    case 'D':
    case 'd':
        if constexpr (IS_WHOLE)
            return written({std::max<size_t>(1, count.value_or(1)), 0, 0, false});
        break;
    case 'X':
    case 'x':
        if constexpr (IS_WHOLE)
            return Hexadecimal(static_cast<uint64_t>(value), count.value_or(1), letter == 'X');
        break;
    }
    Refuse(spec);
}

[[noreturn]] void RefuseFormat(std::string_view format, const std::string& reason)
{
    throw FormatError("Format \"" + std::string(format) + "\": " + reason);
}
}

std::string FormatArgument::Text(std::string_view spec) const
{
    return std::visit(
        [&](const auto& value) -> std::string
        {
            using T = std::decay_t<decltype(value)>;
            if constexpr (std::is_same_v<T, std::string_view>)
                return std::string(value);
            else if constexpr (std::is_same_v<T, bool>)
                return value ? "True" : "False";
            else if (!spec.empty())
                return FormatNumber(value, spec);
            else if constexpr (std::is_integral_v<T>)
                return std::to_string(value);
            else
                return NumberText(value);
        },
        _value);
}

std::string FormatList(std::string_view format, std::span<const FormatArgument> arguments)
{
    std::string text;
    size_t at = 0;
    while (at < format.size())
    {
        const char c = format[at];
        if (c != '{' && c != '}')
        {
            text += c;
            ++at;
            continue;
        }
        if (at + 1 < format.size() && format[at + 1] == c)
        {
            text += c;
            at += 2;
            continue;
        }

        const size_t end = format.find('}', at);
        if (c == '}' || end == std::string_view::npos)
            RefuseFormat(format, "a brace has no partner");
        const std::string_view place = format.substr(at + 1, end - at - 1);
        const size_t colon = std::min(place.find(':'), place.size());
        const std::optional<unsigned> index = ParseNumber<unsigned>(place.substr(0, colon));
        if (!index)
            RefuseFormat(format, "\"" + std::string(place) + "\" names no argument");
        if (*index >= arguments.size())
            RefuseFormat(format, "argument " + std::to_string(*index) + " is missing");
        text += arguments[*index].Text(place.substr(std::min(colon + 1, place.size())));
        at = end + 1;
    }
    return text;
}
}
