#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// A friend who plays too.
struct Gamefriend : Record<Gamefriend>
{
    RECORD_FIELD(std::string, friend_id);
};
}
