#pragma once

#include "shell/rank/RankTab.h"
#include "shell/rank/Rankings.h"

namespace game
{
// The players of the versus league, by their scores.
class PageRoyalRank final : public RankTab
{
public:
    void SetData(Rankings::List<ServerDatas::RoyalRankingInfo> sorted,
                 ServerDatas::RoyalRankingInfo* meRankInfo);
    RankLine LineAt(int index) const override;
    static platform::Sprite GetRoyalIcon(const std::string& name); // may be none

private:
    Rankings::List<ServerDatas::RoyalRankingInfo> rankInfoList;
};
}
