#pragma once

#include "shell/rank/RankTab.h"
#include "shell/rank/Rankings.h"

namespace game
{
class RoyalTopRankItemCell;

// The players of the versus league, by their scores: the first three on a stage of their own, then the list.
class PageRoyalRank final : public RankTab
{
public:
    void SetData(Rankings::List<ServerDatas::RoyalRankingInfo> sorted,
                 ServerDatas::RoyalRankingInfo* meRankInfo);
    RankLine LineAt(int index) const override;                     // Row 0 has the fourth place.
    static platform::Sprite GetRoyalIcon(const std::string& name); // May be none.

private:
    void ShowTop();
    RankLine LineOfPlace(size_t index) const; // 0 is the first place.

    platform::Ref<RoyalTopRankItemCell> _topRankCell;
    Rankings::List<ServerDatas::RoyalRankingInfo> rankInfoList;
};
}
