#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// What a lucky box has given.
struct LuckyboxReward : Record<LuckyboxReward>
{
    RECORD_FIELD(std::string, id);
    RECORD_FIELD(std::string, item_ids);
};
}
