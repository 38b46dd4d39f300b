#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// A slot of the player; only the server reads it.
struct SlotInfo : Record<SlotInfo>
{
    RECORD_FIELD(std::string, status);
    RECORD_FIELD(std::string, slot_num);
    RECORD_FIELD(std::string, animal_friends_id);
    RECORD_FIELD(std::string, tm);
    RECORD_FIELD(std::string, mktm);
};
}
