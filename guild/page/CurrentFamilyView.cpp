/*
 * Shows the player's guild in a strip as wide as the screen. SetFamilyView fills in name and
 * badge, and the count of those online is renewed there and whenever the chat reports a change of
 * members. A tap on the info button first asks the server for the members and opens the popup when
 * they have come.
 */
#include "guild/page/CurrentFamilyView.h"

#include "account/profile/FamilyHelper.h"
#include "account/profile/PlayersOwn.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/popups/PopupManager.h"
#include "guild/chat/FamilyChatManager.h"
#include "guild/members/PopupFamilyInfo.h"
#include "guild/model/FamilyInfoUtil.h"
#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "realtime/channel/WebsocketClient.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "shell/calls/CoverCall.h"
#include "shell/pages/Page.h"

namespace game
{
FIELDS(CurrentFamilyView, CNV_Family, TXT_FamilyName, IMG_FamilyIcon, TXT_MemberCnt, TXT_CP, BTN_FamInfo, BG)

void CurrentFamilyView::OnFirstFrame()
{
    constexpr float HEIGHT = 188;
    constexpr float SECONDS_BETWEEN_TAPS = 1;
    BG->SetSize({Page::GetFullScreenSize().x, HEIGHT});
    // Further taps within a second of the first are dropped, so a double tap sends one request.
    BTN_FamInfo->Clicks()
        .ThrottleFirst(SECONDS_BETWEEN_TAPS)
        .Subscribe(*this, [this](platform::Button*) { OnClickInfo(); });
    FamilyChatManager::Instance().OnChangedMember().Subscribe(*this, [this](int) { OnUpdateOnlineMember(); });
}

void CurrentFamilyView::SetFamilyView(bool inEnable)
{
    // This comes before the check for a guild, so that the strip can also be hidden for a player
    // who has none. The labels then keep their last texts.
    CNV_Family->SetActive(inEnable);
    if (!PlayerHasGuild())
        return;
    const auto guild = ServerModel::Instance().family_info();
    TXT_FamilyName->text = guild->name();
    IMG_FamilyIcon->sprite = FamilyHelper::GetBadgeSprite(QelExtensionMethod::ToInt(guild->badge()));
    OnUpdateOnlineMember();
}

// The channel may still name some who have left the guild. He himself is always there: where it knows of
// nobody, it is connecting, and what it told last stays.
void CurrentFamilyView::OnUpdateOnlineMember()
{
    const int members = std::max(ServerModel::Instance().family_info()->CurrentMemberCount(), 0);
    // A count of 0 is not taken over; _online starts at 1, so the player is counted even before
    // the channel has answered.
    if (const int online = WebsocketClient::Instance().GetOnlineIdCount(FamilyChatManager::FamilyTopic()))
        _online = online;
    // With 12 members and 14 ids online it shows "12/12". The bound of 0 on members above also
    // keeps the range valid for std::clamp, whose upper end must not lie below the lower.
    TXT_MemberCnt->text = platform::Format("{0}/{1}", std::clamp(_online, 0, members), members);
}

void CurrentFamilyView::OnClickInfo()
{
    const auto answered = [](bool success)
    {
        if (success)
            PopupManager::Instance().ShowUnlessOpen<PopupFamilyInfo>(
                {}, QELCommon::Hash(PopupFamilyInfo::KEY_JOIN, false));
    };
    FamilyInfoUtil::GetAllFamilyMember(*ServerModel::Instance().family_info(), CoverCall(*this, answered));
}

platform::Vec2 CurrentFamilyView::cpPos() const
{
    const platform::Vec3 place = TXT_CP->GetObject().WorldPosition();
    return {place.x, place.y};
}
}
