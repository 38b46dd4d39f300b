#pragma once

#include "platform/time/Task.h"

namespace platform
{
class Object;

// Brings the pictures of all that is active in the tree to the graphics device before it is seen, or else the
// frame that first draws them would stall. Done at once if none is missing.
//
//     Object& letter = Instantiate("Letter", nullptr, {.active = false});
//     co_await PreloadPictures(letter);
Task<> PreloadPictures(const Object& tree);
}
