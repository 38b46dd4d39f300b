#pragma once

#include "lobby/rank/RankTab.h"
#include "lobby/rank/Rankings.h"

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
