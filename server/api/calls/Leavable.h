#pragma once

#include "server/api/calls/Surely.h"

namespace game::request
{
// For a call that brings what the player only wants to look at, changes a setting, or can as well be made
// another time. Where others ask him to try again until they succeed, he may also close that alert, and the
// callback hears false. It surely hears how the call has ended.
inline Callback Leavable(const Callback& hears)
{
    Callback callback = Surely(hears);
    callback.failure = Failure::LEAVABLE;
    return callback;
}
}
