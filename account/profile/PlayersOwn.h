#pragma once

#include <string>

// The player himself.
namespace game
{
std::string PlayersOwnId();   // Empty before he has signed in.
std::string PlayersOwnName(); // The name that others read, cut to ten letters.
bool PlayerHasGuild();
}
