/*
 * Builds a user from a signed-in host player and adds the member key to what the base stores. The
 * constructor takes the common fields from the account or the guest profile; the hooks carry only
 * the member key, so the message permission and the UUID are not restored from a node.
 */
#include "account/users/UserInfo_PLUMO.h"

#include "account/AccountLog.h"
#include "account/host/HostPlayer.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/JsonNode.h"
#include "platform/device/Log.h"

namespace game::QelAccount
{
using platform::JsonNode;

namespace
{
UserInfo_Base UserOf(const HostPlayer& player)
{
    if (const HostAccountProfile* account = player.Account())
        return {std::to_string(account->serviceUserId), account->nickname, account->thumbnailImageUrl};
    // A player without an account must hold the guest profile, or std::get throws. A guest has no
    // nickname or picture.
    return {std::get<HostGuestProfile>(player.profile).idpUserId, "", ""};
}
}

UserInfo_PLUMO::UserInfo_PLUMO(const HostPlayer& player, std::string memberKey)
    : UserInfo_Base(UserOf(player)), _memberKey(std::move(memberKey))
{
    SetPLUMO_PlayerId(player.playerId);
    if (const HostAccountProfile* account = player.Account())
    {
        // For a guest both fields keep their defaults: false and an empty text.
        _isAllowdMessage = account->isAllowedMessage;
        _uuid = account->uuid;
    }
}

bool UserInfo_PLUMO::TryAssignMemberKey(const JsonNode& json)
{
    // _Deserialize returns true even without the key, so its absence has to be caught here.
    if (json.Has(NODE_MEMBER_KEY))
        return _Deserialize(json);
    Verbose("UserInfo_PLUMO", "TryAssignMemberKey", "End (FALSE). json 이 없음.");
    platform::Log::Error("[QelAccount.UserInfo_PLUMO.TryAssignMemberKey] json 이 없음.");
    return false;
}

std::string UserInfo_PLUMO::ToString() const
{
    // The base's text already ends with the player id, which therefore appears twice. The member
    // key is masked.
    return platform::Format("{0}, IsAllowdMessage: {1}, PLUMO_PlayerId: {2}, MemberKey: {3}, UUID: {4}",
                            UserInfo_Base::ToString(), _isAllowdMessage, PLUMO_PlayerId(), Masked(_memberKey),
                            _uuid);
}

void UserInfo_PLUMO::_Serialize(JsonNode& json) const
{
    // An empty key is left out, not stored as "null", so that Has tells whether there is one.
    if (!QelExtensionMethod::IsNullOrEmpty(_memberKey))
        json.Set(NODE_MEMBER_KEY, _memberKey);
}

bool UserInfo_PLUMO::_Deserialize(const JsonNode& json)
{
    // A node without the key still loads, and the present member key stays.
    if (json.Has(NODE_MEMBER_KEY))
        _memberKey = json[NODE_MEMBER_KEY].Text();
    return true;
}
}
