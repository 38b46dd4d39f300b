#pragma once

#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// A computer opponent. Ids run from 1 without gaps.
struct AiProfile : StaticRow<AiProfile>
{
    KEY_COLUMN(int, id);
    COLUMN(std::string, name);
};
}
