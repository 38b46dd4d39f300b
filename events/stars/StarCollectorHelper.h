#pragma once

#include "server/api/calls/Arguments.h"

// The race for the most stars. It isn't running.
namespace game::StarCollectorHelper
{
inline bool IsEnabledByStarCollector()
{
    return false;
}
inline bool IsJoined()
{
    return false;
}
inline void UpdateData(const request::Callback& callback)
{
    callback(false);
}
}
