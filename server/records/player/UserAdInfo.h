#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// How often the player has watched one ad.
struct UserAdInfo : Record<UserAdInfo>
{
    RECORD_FIELD(std::string, views);
    RECORD_FIELD(std::string, placement);
    RECORD_FIELD(std::string, updated);
};
}
