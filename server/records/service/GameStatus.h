#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// Whether the server is up.
struct GameStatus : Record<GameStatus>
{
    RECORD_FIELD(std::string, ok);
    RECORD_FIELD(std::string, play);
};
}
