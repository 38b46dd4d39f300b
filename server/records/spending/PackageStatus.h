#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// How often a package was bought.
struct PackageStatus : Record<PackageStatus>
{
    RECORD_FIELD(std::string, package_id);
    RECORD_FIELD(std::string, cnt);
    RECORD_FIELD(std::string, tm);
};
}
