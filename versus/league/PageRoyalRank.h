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
    RankLine LineAt(int index) const override;                     // in the list
    static platform::Sprite GetRoyalIcon(const std::string& name); // may be none

private:
    void ShowTop();
    RankLine LineOfPlace(size_t index) const; // from 0, among all

    platform::Ref<RoyalTopRankItemCell> _topRankCell;
    Rankings::List<ServerDatas::RoyalRankingInfo> rankInfoList;
};
}
