/*
 * Carries what the tabs that rank players have in common. ShowRows sizes the list and hands the
 * tab to the scroll view, which then asks LineAt for each row it fills. LineOf and MyLine build
 * the basic lines for others and for the player, to which a tab adds its values before it shows
 * them.
 */
#include "shell/rank/RankTab.h"

#include "account/profile/PlayersOwn.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/scene/template/Fields.h"
#include "server/model/ServerModel.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "server/records/rankings/UserRankingInfo.h"
#include "shell/pages/Page.h"
#include "shell/rank/PlayerRankItemCell.h"
#include "shell/rank/PlayerRankScrollView.h"
#include "shell/rank/RankedPlayers.h"

namespace game
{
using namespace QelExtensionMethod;

FIELDS(RankTab, _scrollView, OBJ_Empty, _meRow, SCROLL_RECT_HEIGHT)

void RankTab::InitUI(bool isVisible)
{
    _scrollView->Init();
    GetObject().SetActive(isVisible);
}

void RankTab::ShowRows(size_t count)
{
    // The list takes up the difference between this screen's height and the design's, and has its
    // size before Reset fills it.
    platform::UiRect::On(_scrollView->GetObject())
        .SetSize(1, SCROLL_RECT_HEIGHT + Page::RESOLUTION_VERTICAL_GAP());
    _scrollView->Reset(*this, static_cast<int>(count));
    OBJ_Empty->SetActive(count == 0);
}

void RankTab::SetMeUI(const RankLine& mine)
{
    _meRow->GetObject().SetActive(true);
    _meRow->ResetData(mine);
}

bool RankTab::IsMe(const std::string& userId)
{
    return userId == PlayersOwnId();
}

RankLine RankTab::LineOf(int index, const std::string& userId, const std::string& guildId)
{
    // Indexes count from 0 and places from 1, so index 0 becomes place 1.
    return {.place = index + 1,
            .isMine = IsMe(userId),
            .profile = ServerDatas::AdventureUserProfile::GetUserDataById(userId),
            .guild = RankedPlayers::GuildOf(guildId)};
}

RankLine RankTab::MyLine(int place)
{
    return {.place = place, .isMine = true, .profile = ServerModel::Instance().adventure_user_profile()};
}

std::string RankTab::StageText(const std::string& stage)
{
    return IsNullOrEmpty(stage) ? "1" : stage;
}

void RankTab::AddMyStage(RankLine& line, ServerDatas::UserRankingInfo* mine)
{
    // Without a ranked stage, the row shows the stage that the model holds for the player.
    const bool isRanked = mine && !IsNullOrEmpty(mine->stage());
    line.value = isRanked ? mine->stage() : std::to_string(ServerModel::Instance().currentStage());
    // The id stays empty, so a tap on the guild in the player's own row opens nothing.
    if (const auto guild = mine ? mine->FamilyInfoData() : std::nullopt)
        line.guild = {.id = {}, .name = guild->name, .badge = ToInt(guild->badge)};
}
}
