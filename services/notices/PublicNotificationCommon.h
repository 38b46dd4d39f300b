#pragma once

#include "platform/data/DateTime.h"
#include "platform/data/NamedEnum.h"
#include "platform/data/Numbers.h"

// How the values of the notice file are read. Nothing in it is an error.
namespace game::PublicNotificationCommon
{
std::string RemoveJunkString(std::string_view text); // Takes out blanks and line feeds.
// Also "min" and "max"; what is no date is the earliest.
platform::DateTime ParseDateTime(std::string_view text);
// 1.2.3 as 1002003, also "min" and "max"; 0 unless it has three parts.
int64_t ParseVersion(std::string_view text);

// Finds a value by its exact name or its number, else takes the first.
template <platform::NamedEnum E>
E ParseEnum(std::string_view text)
{
    const std::string name = RemoveJunkString(text);
    return platform::EnumValue<E>(name).value_or(
        static_cast<E>(platform::ParseNumber<int>(name).value_or(0)));
}
}
