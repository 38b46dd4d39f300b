#pragma once

#include "account/users/UserInfo_Base.h"

namespace game::QelAccount
{
struct HostPlayer;

// A user who has signed in through the host platform, with an account or as its guest.
class UserInfo_PLUMO final : public UserInfo_Base
{
public:
    static constexpr const char* NODE_MEMBER_KEY = "memberkey";

    UserInfo_PLUMO() = default;
    UserInfo_PLUMO(const HostPlayer& player, std::string memberKey); // He has to have a profile.

    const std::string& MemberKey() const { return _memberKey; }

    bool TryAssignMemberKey(const platform::JsonNode& json); // Takes it from a stored user.
    std::string ToString() const override;

    // ---- Given by the interface, not used by the game
    bool IsAllowdMessage() const { return _isAllowdMessage; }
    const std::string& UUID() const { return _uuid; }

private:
    void _Serialize(platform::JsonNode& json) const override;
    bool _Deserialize(const platform::JsonNode& json) override;

    bool _isAllowdMessage = false;
    std::string _memberKey;
    std::string _uuid;
};
}
