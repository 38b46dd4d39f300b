#pragma once

#include <string>

namespace game::PathManager
{
std::string localSavePath();      // What the game keeps on this device.
std::string streamingAssetPath(); // What comes with the program, as an address.
}
