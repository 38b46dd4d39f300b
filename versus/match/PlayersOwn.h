#pragma once

#include <string>

// The player himself, as the others of a room know him.
namespace game
{
std::string PlayersOwnId();
std::string PlayersOwnName();
int PlayersOwnLeagueGrade(); // 0 before the league has placed him, as the next one
int PlayersOwnLeagueScore();
}
