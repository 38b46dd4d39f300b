#pragma once

#include "account/EAccountType.h"
#include "account/users/UserInfo_Base.h"

namespace game::QelAccount
{
// The account that the player wants to link, where it belongs to another player already.
class UserInfo_DiffPID final : public UserInfo_Base
{
public:
    UserInfo_DiffPID(EAccountType type, std::string id, std::string nickname, std::string thumbnail,
                     std::string serverPID)
        : UserInfo_Base(std::move(id), std::move(nickname), std::move(thumbnail)),
          AccountType(type),
          ServerPID(std::move(serverPID))
    {
    }

    platform::JsonNode Serialize() const override;
    bool Deserialize(const platform::JsonNode& json) override;
    bool Parse(const ITestUserData& testUserData) override; // Not supported, and throws.

    EAccountType AccountType;
    std::string ServerPID; // The id of that other player.
};
}
