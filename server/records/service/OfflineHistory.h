#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// The last upload of what was changed offline.
struct OfflineHistory : Record<OfflineHistory>
{
    RECORD_FIELD(std::string, timestamp);
    RECORD_FIELD(std::string, status);
};
}
