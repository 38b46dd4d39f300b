#include "account/friends/FriendInfo_PLUMO.h"

#include "account/AccountLog.h"

namespace game::QelAccount
{
FriendInfo_PLUMO::FriendInfo_PLUMO(const HostAccountProfile& profile, bool isAppFriend)
    : FriendInfo_Base(std::to_string(profile.serviceUserId), profile.nickname, profile.thumbnailImageUrl,
                      profile.isAllowedMessage, isAppFriend),
      _profile(profile)
{
}

std::string FriendInfo_PLUMO::ToString() const
{
    return platform::Format("{0}, MemberKey: {1}", FriendInfo_Base::ToString(), Masked(MemberKey()));
}
}
