/*
 * Holds the progress and star counts of the second season. Unlike in StageInfo, current_stage and
 * current_episode are texts here too, and decoding sends no news to observers from this type.
 */
#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// The player's progress in the second season.
struct StageInfoS2 : Record<StageInfoS2>
{
    RECORD_FIELD(std::string, season);
    RECORD_FIELD(std::string, current_stage);
    RECORD_FIELD(std::string, current_episode);
    RECORD_FIELD(std::string, star1_cnt);
    RECORD_FIELD(std::string, star2_cnt);
    RECORD_FIELD(std::string, star3_cnt);
    RECORD_FIELD(std::string, star4_cnt);
    RECORD_FIELD(std::string, star5_cnt);
};
}
