#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// A reward for so many invitations.
struct InviteReward : Record<InviteReward>
{
    RECORD_FIELD(std::string, id);
    RECORD_FIELD(std::string, invite_count);
    RECORD_FIELD(std::string, item_ids);
};
}
