/*
 * Carries the player's own league standing as texts; numbers such as trophy or rank stay unparsed,
 * and a missing one stays empty.
 */
#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// The player in the top league.
struct TopLeagueUserInfo : Record<TopLeagueUserInfo>
{
    RECORD_FIELD(std::string, season);
    RECORD_FIELD(std::string, group_id);
    RECORD_FIELD(std::string, stage);
    RECORD_FIELD(std::string, trophy);
    RECORD_FIELD(std::string, map_number);
    RECORD_FIELD(std::string, rank);
    RECORD_FIELD(std::string, rewarded);
};
}
