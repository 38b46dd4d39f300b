#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// What the roulette has given.
struct RouletteReward : Record<RouletteReward>
{
    RECORD_FIELD(std::string, id);
    RECORD_FIELD(std::string, item_ids);
};
}
