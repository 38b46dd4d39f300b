#pragma once

#include "account/profile/PlayersOwn.h"

// The player himself, as the others of a room know him.
namespace game
{
// Both are 0 before the league has placed him.
int PlayersOwnLeagueGrade();
int PlayersOwnLeagueScore();
}
