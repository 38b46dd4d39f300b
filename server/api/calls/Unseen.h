#pragma once

#include "server/api/calls/Arguments.h"

namespace game::request
{
// For a call whose failure the player needn't read, since it stops or takes nothing: a report, or one whose
// answer only brings up to date what he sees after something that has succeeded. Also for one whose caller
// has words of his own for that. The callback, if there is one, hears false in place of the alert. Errors
// that end the session are told all the same.
struct Unseen
{
    Callback callback;

    void operator()(bool success) const
    {
        if (callback)
            callback(success);
    }
};
}
