#pragma once

#include "platform/device/Port.h"

namespace game
{
class AttendancePort : public platform::Port<AttendancePort>
{
public:
    virtual bool isAttendable() { return false; } // Today's gift waits to be claimed.
};
}
