#pragma once

#include "platform/scene/Vec.h"

#include <cstdint>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

namespace platform
{
// How a template's text becomes a value: FromText gives false if it can't. A type of one's own
// joins in by such a function beside its definition:
//     bool FromText(std::string_view text, Color& color);
bool FromText(std::string_view text, bool& value);
bool FromText(std::string_view text, int64_t& value);
bool FromText(std::string_view text, float& value);
bool FromText(std::string_view text, double& value);
bool FromText(std::string_view text, std::string& value);
bool FromText(std::string_view text, Vec2& value); // "x y"
bool FromText(std::string_view text, Vec3& value); // "x y" or "x y z"

// Numbers with spaces or commas between them. Gives how many there were, -1 if anything else or
// more than fit.
int NumbersFromText(std::string_view text, std::span<float> numbers);

template <class T>
    requires std::is_integral_v<T>
bool FromText(std::string_view text, T& value)
{
    int64_t number = 0;
    if (!FromText(text, number) || !std::in_range<T>(number))
        return false;
    value = static_cast<T>(number);
    return true;
}

// Reads an enum by the name of its value.
template <class T>
    requires std::is_enum_v<T>
bool FromText(std::string_view text, T& value)
{
    const int64_t* number = EnumTableOf(T{}).Values().Find(text);
    if (number)
        value = static_cast<T>(*number);
    return number != nullptr;
}

// Reads an attribute. Throws if the text is no T.
template <class T>
T ValueOf(std::string_view text)
{
    T value{};
    if (!FromText(text, value))
        throw std::invalid_argument("bad value \"" + std::string(text) + '"');
    return value;
}
}
