#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// The stages that the player has won in a row.
struct UserWinningStreak : Record<UserWinningStreak>
{
    RECORD_FIELD(std::string, win);
    RECORD_FIELD(std::string, state); // Is "1" while a game of the streak runs.
};
}
