#pragma once

#include "server/records/base/OfUser.h"
#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// A member's points in the offer that rewards cleared stages.
struct OStageClearRank : Record<OStageClearRank>, OfUser
{
    RECORD_FIELD(std::string, point);
};
}
