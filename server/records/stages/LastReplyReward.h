#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// The last comment on an episode whose reward the player has taken.
struct LastReplyReward : Record<LastReplyReward>
{
    RECORD_FIELD(std::string, id);
};
}
