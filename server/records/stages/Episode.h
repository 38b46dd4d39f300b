/*
 * Keeps the completion, the unlocking and the invitations of an episode as unparsed texts; no
 * field here tells which episode it is.
 */
#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// The player's state in one episode.
struct Episode : Record<Episode>
{
    RECORD_FIELD(std::string, friends);
    RECORD_FIELD(std::string, invite_count);
    RECORD_FIELD(std::string, modified);
    RECORD_FIELD(std::string, complete);
    RECORD_FIELD(std::string, unlock_start_tm);
    RECORD_FIELD(std::string, unlock_method);
    RECORD_FIELD(std::string, complete_tm);
};
}
