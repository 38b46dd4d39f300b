#pragma once

#include "server/api/calls/Arguments.h"

namespace game::request
{
// For a call that the player hasn't asked for: a report, or one whose answer only brings up to date what he
// sees after something that has succeeded. An alert would stop him, or tell him that it hasn't. The callback,
// if there is one, hears false in its place. Errors that end the session are told all the same.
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
