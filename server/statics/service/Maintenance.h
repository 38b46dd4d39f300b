#pragma once

#include "framework/core/time/ServerTime.h"
#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// An announced break of the service. The game watches row 1.
struct Maintenance : StaticRow<Maintenance>
{
    KEY_COLUMN(int, id);
    COLUMN(int, enabled);
    COLUMN(std::string, msg);
    COLUMN(int, pre_alert_time); // Players are warned so many minutes before the start.
    COLUMN(std::string, start);  // A date in UTC.
    COLUMN(int, duration);       // minutes

    enum class EStatus
    {
        NONE,
        PRE_ALERT,
        MAINTENANCE,
    };

    bool IsEnabled() const { return enabled != 0; }
    EStatus GetStatus() const;
    // Only whole minutes count, so that a break is over one minute after its duration.
    static EStatus CheckStatus(ServerTime start, double durationMinutes, double warningMinutes);
};
}
