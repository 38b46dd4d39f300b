#pragma once

#include "platform/data/DateTime.h"
#include "platform/device/Port.h"

namespace game
{
class ServerClockPort : public platform::Port<ServerClockPort>
{
public:
    virtual platform::DateTime ServerTime() const = 0;
    virtual platform::DateTime LocalServerTime() const = 0; // in the server's own time zone
};
}
