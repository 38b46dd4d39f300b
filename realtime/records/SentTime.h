#pragma once

#include "framework/core/time/QelDateTimeExtension.h"

#include <algorithm>

namespace game
{
// A time that came over the channel, in milliseconds since 1970, as UTC. One that no calendar has becomes
// the first or the last that there is, so that nonsense from others throws nothing.
inline platform::DateTime SentTime(double milliseconds)
{
    using namespace QelDateTimeExtension;
    static const auto FIRST = static_cast<double>(ToMilliSecondsStamp(DateTime::MIN));
    static const auto LAST = static_cast<double>(ToMilliSecondsStamp(DateTime::MAX));
    return ToSystemDateTimeFromMilliSeconds(std::clamp(milliseconds, FIRST, LAST), DateTime::Kind::UTC);
}
}
