#pragma once

#include <string>

// The player himself, as he is called in a room.
namespace game
{
std::string PlayersOwnId();
std::string PlayersOwnName();
}
