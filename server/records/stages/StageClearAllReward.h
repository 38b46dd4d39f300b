#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// A stage whose reward for clearing all was taken.
struct StageClearAllReward : Record<StageClearAllReward>
{
    RECORD_FIELD(std::string, stage_id);
};
}
