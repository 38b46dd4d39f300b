/*
 * Tells from a row's start, duration and warning time, set against the server's clock, whether a
 * break is near, running or neither.
 */
#include "server/statics/service/Maintenance.h"

namespace game::ServerStatics
{
Maintenance::EStatus Maintenance::GetStatus() const
{
    const auto startTime = ServerTime::ParseUtc(start);
    // A disabled row or a start that can't be read counts as no break.
    return IsEnabled() && startTime ? CheckStatus(*startTime, duration, pre_alert_time) : EStatus::NONE;
}

Maintenance::EStatus Maintenance::CheckStatus(ServerTime start, double durationMinutes, double warningMinutes)
{
    const platform::TimeSpan ahead = start - ServerTime::Now();
    if (ahead.ticks > 0)
        return ahead.TotalSeconds() <= warningMinutes * 60 ? EStatus::PRE_ALERT : EStatus::NONE;
    // With a duration of 30, a break that began 30 minutes and 59 seconds ago truncates to -30 and
    // still runs; at 31 minutes it is over.
    return std::trunc(ahead.TotalMinutes()) < -durationMinutes ? EStatus::NONE : EStatus::MAINTENANCE;
}
}
