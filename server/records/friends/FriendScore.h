/*
 * Pairs a user's id with a score, both as texts.
 */
#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// A friend's score.
struct FriendScore : Record<FriendScore>
{
    RECORD_FIELD(std::string, user_id);
    RECORD_FIELD(std::string, score);
};
}
