#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// The kind of login platform.
struct PlatformType : Record<PlatformType>
{
    RECORD_FIELD(std::string, code);
};
}
