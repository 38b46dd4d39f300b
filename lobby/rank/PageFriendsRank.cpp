/*
 * Fills the friends' tab: the sorted list is stored, one row is built for each entry on demand,
 * and the player's own line is put together separately. Both kinds of line start from the base
 * class and then get a stage value and a league text, while a friend's row may also borrow name
 * and picture from the platform. A guest sees an object of his own in place of the scroll view,
 * and an invitation only brings him a toast.
 */
#include "lobby/rank/PageFriendsRank.h"

#include "account/AccountManager.h"
#include "account/friends/FriendManager.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "lobby/profile/PopupFriendInvite.h"
#include "lobby/settings/LinkAccount.h"
#include "platform/scene/template/Fields.h"
#include "server/api/Server.h"
#include "server/api/ServerAppPort.h"
#include "server/api/calls/Unseen.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "server/records/rankings/FriendRankingInfo.h"
#include "server/records/rankings/UserRankingInfo.h"
#include "shell/calls/CoverCall.h"
#include "shell/rank/PlayerRankScrollView.h"

namespace game
{
using namespace QelExtensionMethod;
using ServerDatas::AdventureUserProfile;

FIELDS(PageFriendsRank, OBJ_Guest, OnClickInviteFriend, OnClickLinkAccount)

namespace
{
// Below 1 there is no league stage to show: "0" gives an empty text, while "12" comes back
// unchanged.
std::string LeagueText(const std::string& stage)
{
    return ToInt(stage) >= 1 ? stage : "";
}

// What the game doesn't know of a friend, his platform may.
ProfileHelper::Profile AsFriend(const std::string& userId, const AdventureUserProfile& profile)
{
    std::string picture = profile.img_url();
    std::string name = profile.name() == AdventureUserProfile::NONE_PROFILE_NAME ? "" : profile.name();
    // The platform is asked only if both picture and name are missing. A friend with a name but no
    // picture keeps the name and stays without a picture.
    if (IsNullOrEmpty(picture) && IsNullOrEmpty(name))
    {
        if (const QelAccount::IFriendInfo* known = FriendManager::Instance().FindOnPlatform(userId))
        {
            picture = known->Thumbnail();
            name = known->Nickname();
        }
    }
    // A nickname goes before the name found above. The visibility flag also holds back a thumbnail
    // that came from the platform.
    return AdventureUserProfile::PaserToAdventureUserProfile(
        userId, IsNullOrEmpty(profile.nickname()) ? name : profile.nickname(),
        profile.img_visible() == "1" ? picture : "", profile.custom_ids());
}
}

void PageFriendsRank::SetData(Rankings::List<ServerDatas::FriendRankingInfo> sorted,
                              ServerDatas::UserRankingInfo* meRankInfo)
{
    // LineAt reads the member, so the list has to be in place before any row is asked for. After
    // the move, sorted must not be used again.
    rankInfoList = std::move(sorted);
    ShowRows(rankInfoList.size());
    RankLine line = MyLineIn(rankInfoList);
    AddMyStage(line, meRankInfo);
    line.league = meRankInfo ? LeagueText(meRankInfo->top_league_stage()) : "";
    SetMeUI(line);

    const bool isGuest = AccountManager::Instance().IsGuest();
    OBJ_Guest->SetActive(isGuest);
    _scrollView->GetObject().SetActive(!isGuest);
}

RankLine PageFriendsRank::LineAt(int index) const
{
    const auto& entry = *rankInfoList.at(index);
    RankLine line = LineOf(index, entry.user_id, entry.family_info_id());
    if (line.profile)
        line.profile = AsFriend(entry.user_id, *line.profile);
    // Friends' rows carry no guild id, although LineOf was given one.
    line.guild->id.clear();
    line.value = StageText(entry.stage());
    line.league = LeagueText(entry.top_league_stage());
    return line;
}

void PageFriendsRank::OnClickLinkAccount()
{
    LinkAccount([] { ServerAppPort::Current().GotoTitle(); });
}

void PageFriendsRank::OnClickInviteFriend()
{
    if (AccountManager::Instance().IsGuest())
        return PopupNoticeText::Toast(ProjectExtensions::Locale("TOAST_NEED_PLUMO_LOGIN"));
    // The result is ignored, so the invitation opens even if the campaign's status could not be
    // had.
    const auto answered = [](bool) { PopupManager::Instance().Show<PopupFriendInvite>(); };
    Server::Instance().friend_invite_campaign_status(request::Unseen(CoverCall(*this, answered, 0)));
}
}
