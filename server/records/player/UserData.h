#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// Sessions and settings, of the player or of a friend.
struct UserData : Record<UserData>
{
    RECORD_FIELD(std::string, sess_tm);     // The last session, in seconds since 1970.
    RECORD_FIELD(std::string, msg_blocked); // Messages are blocked if 0.
    RECORD_FIELD(std::string, gift_bogo_cv);
    RECORD_FIELD(std::string, bogo_cv);
    RECORD_FIELD(std::string, attend_type);
    RECORD_FIELD(std::string, invite_count);
    RECORD_FIELD(std::string, push_disabled);

    bool IsPushDisabled() const { return _push_disabled == "1"; }
};
}
