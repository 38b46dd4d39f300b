#pragma once

#include "server/api/calls/Callback.h"

namespace game::request
{
// Some errors end in an alert, and the call's callback is dropped unheard. One that is wrapped in this hears
// false then, in the next frame: for callers who wait for it. When the player's session has ended, nobody
// does.
Callback Surely(const Callback& callback);
}
