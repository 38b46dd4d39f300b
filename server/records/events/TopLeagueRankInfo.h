#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// A member of the player's group in the top league.
struct TopLeagueRankInfo : Record<TopLeagueRankInfo>
{
    RECORD_FIELD(std::string, user_id);
    RECORD_FIELD(std::string, trophy);
    RECORD_FIELD(std::string, family_info_id);
};
}
