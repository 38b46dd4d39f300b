#pragma once

#include "platform/data/NamedEnum.h"
#include "platform/data/Numbers.h"

// How records read what the server has written into their fields.
namespace game::ServerDatas
{
// Reads a value's exact name, or any number.
template <platform::NamedEnum E>
E ParseEnum(std::string_view text, E fallback)
{
    if (const auto number = platform::ParseNumber<int>(text))
        return static_cast<E>(*number);
    return platform::EnumValue<E>(text).value_or(fallback);
}
}
