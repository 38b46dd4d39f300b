#pragma once

#include "shell/rank/RankTab.h"
#include "shell/rank/Rankings.h"

namespace game
{
// The player among his friends. A guest has none, and is offered to link an account.
class PageFriendsRank final : public RankTab
{
public:
    void SetData(Rankings::List<ServerDatas::FriendRankingInfo> sorted,
                 ServerDatas::UserRankingInfo* meRankInfo);
    RankLine LineAt(int index) const override;
    void OnClickInviteFriend();

private:
    void OnClickLinkAccount();

    platform::Ref<platform::Object> OBJ_Guest;
    Rankings::List<ServerDatas::FriendRankingInfo> rankInfoList;
};
}
