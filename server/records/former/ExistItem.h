#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// An item of an account that exists already.
struct ExistItem : Record<ExistItem>
{
    RECORD_FIELD(std::string, count);
    RECORD_FIELD(std::string, item_id);
};
}
