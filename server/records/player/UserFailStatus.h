#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// Failed stages count towards a free continue.
struct UserFailStatus : Record<UserFailStatus>
{
    RECORD_FIELD(std::string, fail);
    RECORD_FIELD(std::string, free_chance); // The next continue is free if "true".
    RECORD_FIELD(std::string, created);
    RECORD_FIELD(std::string, extension);
};
}
