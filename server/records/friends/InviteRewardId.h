#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// A reward for invitations that was taken.
struct InviteRewardId : Record<InviteRewardId>
{
    RECORD_FIELD(std::string, id); // A row of the table `event_reward`.
};
}
