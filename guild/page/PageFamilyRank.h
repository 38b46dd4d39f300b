#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "shell/rank/Rankings.h"

namespace game
{
namespace ServerDatas
{
struct UserFamilyRankingInfo;
}
class FamilyRankItemCell;
class FamilyRankScrollView;

// The ranking page's tab of guilds: the player's own in a row above all others.
class PageFamilyRank final : public QelUI
{
public:
    using Guilds = Rankings::List<ServerDatas::FamilyRankingInfo>;

    void InitUI(bool inIsVisible);
    void SetData(const Guilds& inAllData, const ServerDatas::UserFamilyRankingInfo* inMeData);

private:
    void SetMeUI(const Guilds& inAllData, const ServerDatas::UserFamilyRankingInfo* inMeData);

    platform::Ref<FamilyRankScrollView> _scrollView;
    platform::Ref<FamilyRankItemCell> OBJ_Fam;
    platform::Ref<platform::Object> OBJ_NoFam; // Shows instead of OBJ_Fam if the player has no guild.
    platform::Ref<platform::Object> OBJ_Empty;
    float SCROLL_RECT_HEIGHT = 0; // The list's height on a screen of the design's size.
};
}
