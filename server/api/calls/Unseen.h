#pragma once

#include "server/api/calls/Arguments.h"

namespace game::request
{
// For a call whose answer only brings up to date what the player sees, after something that has succeeded: an
// alert would tell him that it hasn't. The callback hears false in its place. Errors that end the session are
// told all the same.
struct Unseen
{
    Callback callback;

    void operator()(bool success) const { callback(success); }
};
}
