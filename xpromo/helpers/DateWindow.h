#pragma once

#include "platform/data/DateTime.h"

#include <string_view>

namespace game::CrossPromotion
{
// Whether a moment lies between two dates that the server has sent, both included. What can't be read as a
// date has no such moment.
inline bool IsBetween(platform::DateTime now, std::string_view first, std::string_view last)
{
    const auto from = platform::DateTime::Parse(first);
    const auto to = platform::DateTime::Parse(last);
    return from && to && *from <= now && now <= *to;
}
}
