#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// How far the player has trained one talent.
struct Talent : Record<Talent>
{
    RECORD_FIELD(std::string, level);

    int Level() const { return platform::ParseNumber<int>(_level).value_or(0); }
};
}
