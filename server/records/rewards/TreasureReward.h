#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// What a treasure has given. No answer carries it.
struct TreasureReward : Record<TreasureReward>
{
    RECORD_FIELD(std::string, id);
    RECORD_FIELD(std::string, item_ids);
};
}
