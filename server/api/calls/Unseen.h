#pragma once

#include "server/api/calls/Callback.h"

namespace game::request
{
// For a call without which the player can go on: a report, or one whose answer only brings up to date what he
// sees. Also for one whose caller has words of his own for its failure. It fails without an alert, and its
// callback, if there is one, hears false. A broken line, and any other error of type 2, first lets it go out
// once more, unless the line has broken for the call before it, too; other errors and a long silence don't.
// Errors that end the session are told all the same.
//
// What a feature has to know of the player is asked for by Ask (server/model/Asking.h), since one lost call
// must not leave it unknown.
inline Callback Unseen(Callback hears = {})
{
    hears.failure = Failure::UNSEEN;
    return hears;
}
}
