#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// When the reward of a tutorial was taken.
struct TutorialRewardStatus : Record<TutorialRewardStatus>
{
    RECORD_FIELD(std::string, id);
    RECORD_FIELD(std::string, tm);
};
}
