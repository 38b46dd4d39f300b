#pragma once

#include "account/host/PlatformHelper_PLUMO.h"

namespace game::QelAccount
{
// A guest of the host platform: he gets a player id there, but has neither name nor friends.
class PlatformHelper_PLUMO_GUEST final : public PlatformHelper_PLUMO
{
public:
    EAccountType AccountType() const override { return EAccountType::PLUMO_GUEST; }

private:
    bool _IsLoggedIn() const override
    {
        const std::optional<HostPlayer> player = SignedInPlayer();
        return player && player->IsGuest();
    }
    platform::Task<ResultData> _Login() override
    {
        return PlatformHelper_PLUMO::_Login(HostKit::IdpCode::GUEST);
    }
    platform::Task<ResultData> _LoadFriends() override { co_return ResultData::Success(); }
};
}
