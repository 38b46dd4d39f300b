/*
 * Stores and restores an account that belongs to another player, with its account type and that
 * player's id. It replaces the base's Serialize and Deserialize completely, so neither the hooks
 * nor the "null" mark for empty texts is used here.
 */
#include "account/users/UserInfo_DiffPID.h"

#include "platform/data/JsonNode.h"

namespace game::QelAccount
{
using platform::JsonNode;

namespace
{
constexpr const char* NODE_ACCOUNT_TYPE = "at";
constexpr const char* NODE_SERVER_PID = "sp";
}

JsonNode UserInfo_DiffPID::Serialize() const
{
    JsonNode json;
    json.Set(NODE_ACCOUNT_TYPE, static_cast<int>(AccountType));
    // Empty texts are written as they are. The player id of the base is left out of the node.
    json.Set(NODE_ID, Id());
    json.Set(NODE_NICKNAME, NickName());
    json.Set(NODE_THUMBNAIL, Thumbnail());
    json.Set(NODE_SERVER_PID, ServerPID);
    return json;
}

bool UserInfo_DiffPID::Deserialize(const JsonNode& json)
{
    for (const char* key : {NODE_ACCOUNT_TYPE, NODE_ID, NODE_NICKNAME, NODE_THUMBNAIL, NODE_SERVER_PID})
        if (!json.Has(key))
            return false;
    const auto type = static_cast<EAccountType>(json[NODE_ACCOUNT_TYPE].Int());
    // The number comes from stored data, so one for which EnumName gives no name is refused.
    if (platform::EnumName(type).empty())
        return false;

    // Read into a second object, so that this one changes only after every check has passed.
    UserInfo_DiffPID read(type, json[NODE_ID].Text(), json[NODE_NICKNAME].Text(), json[NODE_THUMBNAIL].Text(),
                          json[NODE_SERVER_PID].Text());
    // The node has no player id, and the move below would otherwise replace the present one with
    // an empty text.
    read.SetPLUMO_PlayerId(PLUMO_PlayerId());
    *this = std::move(read);
    return true;
}

bool UserInfo_DiffPID::Parse(const ITestUserData&)
{
    throw std::logic_error("[QelAccount.UserInfo_diffPID] DiffPID 는 이 함수를 지원하지 않습니다.");
}
}
