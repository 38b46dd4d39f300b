#pragma once

#include "server/api/calls/Arguments.h"
#include "shell/rank/RankLine.h"

#include <string>
#include <vector>

namespace game::RankedPlayers
{
// What a list shows of its players: fetches the profiles and the guilds that the game doesn't know yet. Calls
// back once, however that went.
void Load(const std::vector<std::string>& userIds, const std::vector<std::string>& guildIds,
          const request::Callback& callback);
// "-" with an empty shield for none, or for one that the game doesn't know.
RankLine::Guild GuildOf(const std::string& guildId);
}
