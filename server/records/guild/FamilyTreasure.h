#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// A member's part in the guild's treasure.
struct FamilyTreasure : Record<FamilyTreasure>
{
    RECORD_FIELD(std::string, star);
    RECORD_FIELD(std::string, last_reward_grade);
    RECORD_FIELD(std::string, last_rewarded);
    RECORD_FIELD(std::string, updated);
};
}
