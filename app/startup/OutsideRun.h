#pragma once

#include "platform/time/TaskRun.h"

namespace game
{
// Giving up a start-up ends all tasks that it has started. Those of a service that is called through
// this are the service's own, and go on.
template <class Call>
decltype(auto) OutsideRun(const Call& call)
{
    const platform::TaskRun::Scope noRun;
    return call();
}
}
