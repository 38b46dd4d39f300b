#pragma once

#include "account/friends/FriendInfo_Base.h"
#include "account/host/HostPlayer.h"

#include <optional>

namespace game::QelAccount
{
// A friend on the host platform. One from the login cache has neither key nor profile, and so can't be
// written to.
class FriendInfo_PLUMO final : public FriendInfo_Base
{
public:
    FriendInfo_PLUMO() = default;
    FriendInfo_PLUMO(const HostAccountProfile& profile, bool isAppFriend);

    std::string MemberKey() const { return _profile ? _profile->memberKey : ""; }
    const std::optional<HostAccountProfile>& PlumoRawProfile() const { return _profile; }
    std::string ToString() const override;

private:
    std::optional<HostAccountProfile> _profile;
};
}
