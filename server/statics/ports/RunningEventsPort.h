#pragma once

#include "platform/device/Port.h"

namespace game
{
// What products and episodes need to know of the events.
class RunningEventsPort : public platform::Port<RunningEventsPort>
{
public:
    virtual bool IsEventRunning(int eventId) const { return false; }
    virtual bool IsEndTopLeague() const { return true; }
};
}
