#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// An item of the server's general user data. The game's own are AdventureItems.
struct Item : Record<Item>
{
    RECORD_FIELD(int64_t, count);
    RECORD_FIELD(int, item_id);
};
}
