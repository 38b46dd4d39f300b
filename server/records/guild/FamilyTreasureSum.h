#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// The stars in the guild's treasure.
struct FamilyTreasureSum : Record<FamilyTreasureSum>
{
    RECORD_FIELD(std::string, season);
    RECORD_FIELD(std::string, star_sum);
};
}
