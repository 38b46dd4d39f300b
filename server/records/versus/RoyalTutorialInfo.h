#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// Whether the versus tutorial was rewarded.
struct RoyalTutorialInfo : Record<RoyalTutorialInfo>
{
    RECORD_FIELD(std::string, rewarded);
};
}
