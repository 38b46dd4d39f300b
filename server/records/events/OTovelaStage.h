#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// The offer that rewards the stages of a celebrity.
struct OTovelaStage : Record<OTovelaStage>
{
    RECORD_FIELD(std::string, last_reward_level);
    RECORD_FIELD(std::string, last_rewarded);
};
}
