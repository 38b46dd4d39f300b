#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// How full the mailbox is.
struct MessageStat : Record<MessageStat>
{
    RECORD_FIELD(std::string, total_cnt);
    RECORD_FIELD(std::string, unread_cnt);
};
}
