#pragma once

#include <string>

// The player himself.
namespace game
{
std::string PlayersOwnId();   // empty before he has signed in
std::string PlayersOwnName(); // as others read it, cut to ten letters
}
