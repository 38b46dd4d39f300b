/*
 * Shows the ranking of guilds, with a row for the player's own. InitUI prepares the list and sets
 * whether the tab is visible; SetData then sizes the list for the screen, fills it and settles the
 * own row.
 */
#include "guild/page/PageFamilyRank.h"

#include "account/profile/PlayersOwn.h"
#include "guild/page/FamilyRankItemCell.h"
#include "guild/page/FamilyRankScrollView.h"
#include "platform/scene/template/Fields.h"
#include "server/records/rankings/FamilyRankingInfo.h"
#include "server/records/rankings/UserFamilyRankingInfo.h"
#include "shell/pages/Page.h"
#include "shell/rank/RankPlace.h"

namespace game
{
using ServerDatas::UserFamilyRankingInfo;

FIELDS(PageFamilyRank, _scrollView, OBJ_Fam, OBJ_NoFam, OBJ_Empty, SCROLL_RECT_HEIGHT)

void PageFamilyRank::InitUI(bool inIsVisible)
{
    _scrollView->Init();
    GetObject().SetActive(inIsVisible);
}

void PageFamilyRank::SetData(const Guilds& inAllData, const UserFamilyRankingInfo* inMeData)
{
    // The gap of the present screen is added to the design's height: 900 with a gap of 200 gives
    // 1100.
    platform::UiRect::On(_scrollView->GetObject())
        .SetSize(1, SCROLL_RECT_HEIGHT + Page::RESOLUTION_VERTICAL_GAP());
    _scrollView->Reset(inAllData);
    OBJ_Empty->SetActive(inAllData.empty());
    SetMeUI(inAllData, inMeData);
}

void PageFamilyRank::SetMeUI(const Guilds& inAllData, const UserFamilyRankingInfo* inMeData)
{
    // Exactly one of the two objects shows, and without a guild there is no place to look up.
    const bool hasGuild = PlayerHasGuild();
    OBJ_Fam->GetObject().SetActive(hasGuild);
    OBJ_NoFam->SetActive(!hasGuild);
    if (!hasGuild)
        return;
    // The search covers just the list passed in, so a guild outside it has no place to show.
    const int place =
        RankPlace::Find(inAllData, [](const auto& guild) { return FamilyRankItemCell::IsOwn(*guild); });
    // The player's own record may be null; the row then gets an empty stage but still its place.
    OBJ_Fam->ShowOwn(place, inMeData ? inMeData->stage() : "");
}
}
