/*
 * Keeps a stage's score, play time, stars and reward marks as unparsed texts. Parse the numbers
 * before comparing them, since as texts "9" sorts after "10".
 */
#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// The player's result on one stage.
struct Stage : Record<Stage>
{
    RECORD_FIELD(std::string, season);
    RECORD_FIELD(std::string, score);
    RECORD_FIELD(std::string, play_time);
    RECORD_FIELD(std::string, star_cnt);
    RECORD_FIELD(std::string, cl_rwd_normal);
    RECORD_FIELD(std::string, cl_rwd_hard);
    RECORD_FIELD(std::string, cl_rwd_very_hard);
    RECORD_FIELD(std::string, bonus_stage_reward_level);
    RECORD_FIELD(std::string, stage_num);
};
}
