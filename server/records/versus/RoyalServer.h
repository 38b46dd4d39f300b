/*
 * Holds a realtime server's url and its type, both as texts.
 */
#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// A realtime server.
struct RoyalServer : Record<RoyalServer>
{
    RECORD_FIELD(std::string, url);
    RECORD_FIELD(std::string, type);

    // Texts rather than an enum, so that type can be compared with them without parsing.
    static constexpr std::string_view TYPE_QUICK_GAME = "quickgame";
    static constexpr std::string_view TYPE_FAMILY_GAME = "familygame";
};
}
