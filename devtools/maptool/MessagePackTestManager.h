#pragma once

#include "realtime/records/versus/WSBlitzGameFinish.h"

// Given by the interface, not used by the game.
namespace game::MessagePackTestManager
{
// The end of a versus game from the recorded frame that the settings name; none if the frame holds no such
// end. Throws for a file that can't be read, and for one that is no frame.
std::optional<WSBlitzGameFinish> LoadOnShoutBlitzGameFinishPacket();
}
