#include "account/friends/FriendInfo_Base.h"

#include "framework/core/text/ProjectExtensions.h"
#include "platform/data/JsonNode.h"

namespace game::QelAccount
{
using platform::JsonNode;

namespace
{
constexpr const char* NODE_ID = "id";
constexpr const char* NODE_NICKNAME = "nn";
constexpr const char* NODE_THUMBNAIL = "tn";
constexpr const char* NODE_ALLOWEDMSG = "am";
constexpr const char* NODE_ISAPPFRIEND = "ap";
}

FriendInfo_Base::FriendInfo_Base(std::string id, std::string_view name, std::string picture,
                                 bool allowedMessage, bool isAppFriend)
    : user_id(std::move(id)),
      nickname(ProjectExtensions::RemoveEmoji(name)),
      thumbnail(std::move(picture)),
      allowed_msg(allowedMessage),
      is_app_friend(isAppFriend)
{
}

JsonNode FriendInfo_Base::Serialize() const
{
    JsonNode json;
    json.Set(NODE_ID, user_id);
    json.Set(NODE_NICKNAME, nickname);
    json.Set(NODE_THUMBNAIL, thumbnail);
    json.Set(NODE_ALLOWEDMSG, allowed_msg);
    json.Set(NODE_ISAPPFRIEND, is_app_friend);
    return json;
}

bool FriendInfo_Base::Deserialize(const JsonNode& json)
{
    for (const char* key : {NODE_ID, NODE_NICKNAME, NODE_THUMBNAIL, NODE_ALLOWEDMSG, NODE_ISAPPFRIEND})
        if (!json.Has(key))
            return false;
    user_id = json[NODE_ID].Text();
    nickname = json[NODE_NICKNAME].Text();
    thumbnail = json[NODE_THUMBNAIL].Text();
    allowed_msg = json[NODE_ALLOWEDMSG].Bool();
    is_app_friend = json[NODE_ISAPPFRIEND].Bool();
    return true;
}

std::string FriendInfo_Base::ToString() const
{
    return platform::Format("Id: {0}, Nickname: {1}, Thumbnail: {2}, AllowedMessage: {3}, IsAppFriend: {4}",
                            user_id, nickname, thumbnail, allowed_msg, is_app_friend);
}
}
