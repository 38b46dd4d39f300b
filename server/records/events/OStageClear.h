/*
 * Carries the progress and reward texts of the stage offer, each decoded and encoded under its
 * field's name.
 */
#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// The offer that rewards cleared stages.
struct OStageClear : Record<OStageClear>
{
    RECORD_FIELD(std::string, last_cleared);
    RECORD_FIELD(std::string, today_cleared);
    RECORD_FIELD(std::string, last_reward_level);
    RECORD_FIELD(std::string, last_rewarded);
};
}
