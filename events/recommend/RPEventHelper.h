#pragma once

#include "server/api/calls/Arguments.h"

// The event of recommend points. It isn't running.
namespace game::RPEventHelper
{
inline bool IsEventEnable()
{
    return false;
}
inline void GetGroupData(const request::Callback& callback)
{
    callback(false);
}
}
