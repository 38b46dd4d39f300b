#pragma once

#include "server/api/calls/Arguments.h"

namespace platform
{
class Behaviour;
}

namespace game
{
// Covers the screen and gives the callback for one call. `ended` hears once how that went, unless the
// caller is gone; an error that never calls back counts as a failure. After a success the cover stays
// for the caller to lift.
request::Callback CoverCall(platform::Behaviour& caller, const request::Callback& ended, float dim = 0.5f);
}
