#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// When the reward of a treasure was taken.
struct TreasureRewardStatus : Record<TreasureRewardStatus>
{
    RECORD_FIELD(std::string, id);
    RECORD_FIELD(std::string, tm);
};
}
