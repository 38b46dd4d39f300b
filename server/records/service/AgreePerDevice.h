#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// What was agreed to on this device.
struct AgreePerDevice : Record<AgreePerDevice>
{
    RECORD_FIELD(std::string, device_id);
    RECORD_FIELD(std::string, access_right_tm);
    RECORD_FIELD(std::string, created);
};
}
