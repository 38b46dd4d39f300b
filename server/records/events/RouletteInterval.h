/*
 * Carries the roulette's times as unparsed texts, so whoever reads them must convert them.
 */
#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// When the roulette was turned.
struct RouletteInterval : Record<RouletteInterval>
{
    RECORD_FIELD(std::string, play_time);
    RECORD_FIELD(std::string, last_chk);
    RECORD_FIELD(std::string, today);
};
}
