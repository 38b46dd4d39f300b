/*
 * Measures the time left until the server's midnight and writes spans as text. Countdowns of a day
 * or more, and ages, go through localized texts chosen by their largest whole unit; shorter
 * countdowns are written as a clock.
 */
#include "framework/core/time/TimeManager.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/StringHelper.h"
#include "framework/core/time/ServerTime.h"

#include <cmath>

namespace game
{
using platform::TimeSpan;

int64_t TimeManager::WholeSeconds(TimeSpan left)
{
    return std::llrint(left.TotalSeconds());
}

int TimeManager::GetRemainTimeTomorrow()
{
    const ServerTime now = ServerTime::Now();
    // The cast drops the fraction, so the last second before midnight gives 0.
    return static_cast<int>((now.Midnight(1) - now).TotalSeconds());
}

std::string TimeManager::GetTimeString(int64_t seconds)
{
    const int64_t left = std::max<int64_t>(seconds, 0);
    // 3725 seconds give "01:02:05". Hours aren't wrapped at 24, and negative input was raised to 0
    // above.
    return StringHelper::Format("{0:00}:{1:00}:{2:00}", left / 3600, left / 60 % 60, left % 60);
}

std::string TimeManager::GetTimeString(TimeSpan left)
{
    if (left.Days() >= 1)
        return ProjectExtensions::Locale("TEXT_REMAIN_DAY", left.Days());
    return GetTimeString(left.ticks / TimeSpan::TICKS_PER_SECOND);
}

// Tests from the largest unit down, so the order matters: 1 day 5 hours is told as one day. Under
// a minute it is "just now".
std::string TimeManager::GetTimeSpanString(TimeSpan ago)
{
    if (ago.Days() >= 1)
        return ProjectExtensions::Locale("TEXT_DAYS_AGO", ago.Days());
    if (ago.Hours() >= 1)
        return ProjectExtensions::Locale("TEXT_HOURS_AGO", ago.Hours());
    if (ago.Minutes() >= 1)
        return ProjectExtensions::Locale("TEXT_MINUTES_AGO", ago.Minutes());
    return ProjectExtensions::Locale("TEXT_JUST_NOW");
}
}
