#pragma once

#include "platform/time/Task.h"

namespace game
{
// Reads and unpacks the clips of the catalogue in the background. SoundManager::Load does so too, but
// holds up its frame for that.
platform::Task<> UnpackSounds();
}
