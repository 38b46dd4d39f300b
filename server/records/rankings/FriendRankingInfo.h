/*
 * Holds a friend's stage, league stage and guild id as unparsed texts; OfUser adds whose they are.
 */
#pragma once

#include "server/records/base/OfUser.h"
#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// A friend in the ranking of stages.
struct FriendRankingInfo : Record<FriendRankingInfo>, OfUser
{
    RECORD_FIELD(std::string, stage);
    RECORD_FIELD(std::string, top_league_stage);
    RECORD_FIELD(std::string, updated);
    RECORD_FIELD(std::string, family_info_id);
};
}
