#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// A stage on the top league's map.
struct TopLeagueMap : Record<TopLeagueMap>
{
    RECORD_FIELD(std::string, stage_id);
};
}
