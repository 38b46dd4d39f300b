#pragma once

#include "framework/core/time/ServerTime.h"
#include "platform/device/Port.h"

namespace game
{
class ServerClockPort : public platform::Port<ServerClockPort>
{
public:
    virtual ServerTime Now() const = 0;
    virtual platform::TimeSpan AheadOfUtc() const = 0; // By how much the server's time zone is ahead.
};
}
