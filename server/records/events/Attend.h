#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// A run of days on which the player came.
struct Attend : Record<Attend>
{
    RECORD_FIELD(std::string, last);
    RECORD_FIELD(std::string, times);
    RECORD_FIELD(std::string, start);
};
}
