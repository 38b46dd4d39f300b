#pragma once

#include "server/api/calls/Arguments.h"

// Seven days of gifts. They aren't running.
namespace game::EventAttendHelper
{
inline bool IsEnabledByEventAttend()
{
    return false;
}
inline bool IsShowUI()
{
    return false;
}
inline void UpdateData(const request::Callback& callback)
{
    callback(false);
}
}
