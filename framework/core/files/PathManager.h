#pragma once

#include <string>

namespace game::PathManager
{
std::string localSavePath();      // what the game keeps on this device
std::string streamingAssetPath(); // what comes with the program, as an address
}
