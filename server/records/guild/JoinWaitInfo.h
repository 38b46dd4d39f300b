#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// The guilds to which the player has applied.
struct JoinWaitInfo : Record<JoinWaitInfo>
{
    RECORD_FIELD(std::string, user_id);
    RECORD_FIELD(std::string, family_info_ids);
};
}
