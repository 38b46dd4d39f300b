#pragma once

#include "account/profile/PlayersOwn.h"

// The player himself, as the others of a room know him.
namespace game
{
int PlayersOwnLeagueGrade(); // 0 before the league has placed him, as the next one
int PlayersOwnLeagueScore();
}
