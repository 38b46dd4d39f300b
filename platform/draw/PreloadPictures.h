#pragma once

#include "platform/time/Task.h"

namespace platform
{
class Object;

// Brings the pictures of a tree to the graphics device, a few pieces a frame, but not those of its hidden
// parts. Done at once if none is missing.
//
// A frame leaves out a picture that isn't there yet, and it appears a few frames later. What shall come as a
// whole is hidden until this is done.
Task<> PreloadPictures(const Object& tree);
}
