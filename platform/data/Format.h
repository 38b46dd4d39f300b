#pragma once

#include "platform/data/NamedEnum.h"

#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

namespace platform
{
struct FormatError : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

// A value to be put into a text. Refers to the text it was made from.
class FormatArgument
{
public:
    FormatArgument(std::string_view text) : _value(text) {}
    FormatArgument(const std::string& text) : _value(std::string_view(text)) {}
    FormatArgument(const char* text) : _value(std::string_view(text)) {}
    template <class T>
        requires std::is_arithmetic_v<T>
    FormatArgument(T value) : _value(Widen(value))
    {
    }
    // Takes an enum by its name, or as its number when it has none.
    template <NamedEnum E>
    FormatArgument(E value) : _value(EnumName(value))
    {
        if (EnumName(value).empty())
            _value = static_cast<int64_t>(value);
    }

    // `spec` is what follows the colon; texts and bools ignore it.
    std::string Text(std::string_view spec) const;

private:
    using Value = std::variant<std::string_view, bool, int64_t, uint64_t, float, double>;

    template <class T>
    static Value Widen(T value)
    {
        if constexpr (std::is_same_v<T, bool> || std::is_floating_point_v<T>)
            return value;
        else if constexpr (std::is_signed_v<T>)
            return static_cast<int64_t>(value);
        else
            return static_cast<uint64_t>(value);
    }

    Value _value;
};

// Puts the arguments in place of {0}, {1}, ... A colon may tell how a number is written:
//     {0:D4}  0042     {0:F2}  1.50      {0:N0}  1,234     {0:X2}  0A
//     {0:00}  07       {0:#,##0}  1,234  {0:0.0#}  1.5     {0:##0}%  85%
// Ties round to the even digit. Doubled braces stand for themselves. Bools read True and False.
// Throws FormatError when the format is malformed or names an argument that isn't there.
std::string FormatList(std::string_view format, std::span<const FormatArgument> arguments);

template <class... Arguments>
std::string Format(std::string_view format, const Arguments&... arguments)
{
    if constexpr (sizeof...(arguments) == 0)
        return FormatList(format, {});
    else
        return FormatList(format, std::initializer_list<FormatArgument>{FormatArgument(arguments)...});
}
}
