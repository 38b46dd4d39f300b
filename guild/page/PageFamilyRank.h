#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "shell/rank/Rankings.h"

namespace game
{
namespace ServerDatas
{
struct UserFamilyRankingInfo;
}

// The ranking page's tab of guilds. There are none to rank, so it shows only that the player is in none.
class PageFamilyRank final : public QelUI
{
public:
    void InitUI(bool inIsVisible) { GetObject().SetActive(inIsVisible); }
    void SetData(const Rankings::List<ServerDatas::FamilyRankingInfo>& inAllData,
                 const ServerDatas::UserFamilyRankingInfo* inMeData)
    {
    }
};
}
