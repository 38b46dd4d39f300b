#pragma once

#include "platform/time/Task.h"

namespace game
{
// Reads and unpacks the clips of the catalogue in the background, and hands them to the device a few a
// frame. SoundManager::Load does both too, but holds up its frame for that.
platform::Task<> UnpackSounds();
}
