#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// A file that the server offers.
struct GameRsc : Record<GameRsc>
{
    RECORD_FIELD(std::string, id);
    RECORD_FIELD(std::string, url);
    RECORD_FIELD(std::string, crc);
};
}
