/*
 * Carries the identifying texts of an existing account, read and written under the names of its
 * fields.
 */
#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// An account that exists already.
struct ExistUser : Record<ExistUser>
{
    RECORD_FIELD(std::string, platform_id);
    RECORD_FIELD(std::string, id);
    RECORD_FIELD(std::string, device_id);
    RECORD_FIELD(std::string, status);
    RECORD_FIELD(std::string, created);
};
}
