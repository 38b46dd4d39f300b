#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// The guilds that a search has found.
struct FamilyFilterResult : Record<FamilyFilterResult>
{
    RECORD_FIELD(std::string, family_info_ids); // Ids separated by commas.
};
}
