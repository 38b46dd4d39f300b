#pragma once

#include "platform/time/Task.h"

namespace game
{
// Effects are unpacked in the background before they are needed, for the first start of one would hold up its
// frame. Those of the board take the most room, and are on the device only while there is a game.
platform::Task<> UnpackSounds(); // All of the catalogue but the board's.
platform::Task<> UnpackBoardSounds();
void GiveBackBoardSounds();
}
