#pragma once

#include "platform/data/DateTime.h"
#include "platform/data/NamedEnum.h"
#include "platform/data/Numbers.h"

#include <algorithm>
#include <cmath>

// How records read what the server has written into their fields.
namespace game::ServerDatas
{
// In UTC. What lies outside the years 2 to 9998 stops there, so that days can still be added and taken off.
inline platform::DateTime TimeAtMilliseconds(double since1970)
{
    constexpr double FIRST = -62'104'060'800'000, LAST = 253'370'764'799'000;
    return platform::DateTime::FromUnixMilliseconds(
        std::isnan(since1970) ? 0 : std::clamp(since1970, FIRST, LAST), platform::DateTime::Kind::UTC);
}

inline platform::DateTime TimeAtSeconds(double since1970)
{
    return TimeAtMilliseconds(since1970 * 1000);
}

// By a value's exact name, or by any number.
template <platform::NamedEnum E>
E ParseEnum(std::string_view text, E fallback)
{
    if (const auto number = platform::ParseNumber<int>(text))
        return static_cast<E>(*number);
    return platform::EnumValue<E>(text).value_or(fallback);
}
}
