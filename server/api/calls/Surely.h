#pragma once

#include "server/api/calls/Arguments.h"

namespace game::request
{
struct Leavable;
struct Unseen;

// Some errors end in an alert, and the call's callback is dropped unheard. One that is wrapped in this hears
// false then, in the next frame: for callers who wait for it. When the player's session has ended, nobody
// does.
Callback Surely(Callback callback);

// The transport would no longer see them.
Callback Surely(Unseen callback) = delete;
Callback Surely(Leavable callback) = delete;
}
