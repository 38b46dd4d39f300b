#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// What the player has agreed to.
struct AgreePerUser : Record<AgreePerUser>
{
    RECORD_FIELD(std::string, id);
    RECORD_FIELD(std::string, personal_info_tm);
    RECORD_FIELD(std::string, terms_of_use_tm);
    RECORD_FIELD(std::string, updated);
};
}
