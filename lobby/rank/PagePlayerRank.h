#pragma once

#include "shell/rank/RankTab.h"
#include "shell/rank/Rankings.h"

namespace game
{
// All players, by the stage that they have reached.
class PagePlayerRank final : public RankTab
{
public:
    void SetData(Rankings::List<ServerDatas::RankingInfo> sorted, ServerDatas::UserRankingInfo* meRankInfo);
    RankLine LineAt(int index) const override;

private:
    Rankings::List<ServerDatas::RankingInfo> rankInfoList;
};
}
