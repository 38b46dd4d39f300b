#pragma once

#include "account/friends/FriendInfo_Base.h"
#include "framework/core/json/JsonMapping.h"

namespace game::QelAccount
{
// A friend of the test user, as its file tells of him.
class QelTestUserFriend final : public FriendInfo_Base
{
public:
    QelTestUserFriend() { allowed_msg = true; }

    JSON_FIELDS(user_id, nickname, thumbnail, allowed_msg, is_app_friend)
};
}
