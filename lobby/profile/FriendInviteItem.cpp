/*
 * Shows one friend in the invitation list and carries out his invitation. A tap marks him in the
 * popup, then tells the server, and only if that succeeds is the message sent to him. The
 * callbacks hold the friend and not the row, and they look up the popup again when they run, so
 * neither has to outlast the calls. Both a success and a failure end in the popup, if it is still
 * open, which then redraws the list.
 */
#include "lobby/profile/FriendInviteItem.h"

#include "account/AccountManager.h"
#include "account/host/HostCode.h"
#include "account/profile/ProfileHelper.h"
#include "analytics/AnalyticsHelper.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "lobby/profile/PopupFriendInvite.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/api/Server.h"
#include "server/api/calls/Leavable.h"

namespace game
{
using namespace QelAccount;
using ProjectExtensions::Locale;

FIELDS(FriendInviteItem, IMG_Profile, TXT_Nickname, BTN_Invite, BTN_InviteDisable, OnClickInviteButton)

namespace
{
constexpr int NAME_LENGTH = 12;
constexpr std::string_view NOTICE_FAILED = "FRIEND_INVITE_MESSAGE_FAILED";
constexpr std::string_view NOTICE_TODAY_MAX = "INVITE_FRIENDS_TODAY_MAX";

PopupFriendInvite* OpenPopup()
{
    return PopupManager::Instance().GetPopup<PopupFriendInvite>();
}

std::string_view NoticeOf(const ErrorData& error)
{
    // The platform's own code is read only for a platform error. Other errors, and platform codes
    // not listed below, get the general notice.
    if (error.Code != EErrorCode::ERROR_PLATFORM)
        return NOTICE_FAILED;
    switch (error.PlatformErrorCode)
    {
    case HostCode::MESSAGE_DISABLED:
        return "E_REJECTION_MESSAGE";
    case HostCode::EXCEED_DAILY_USAGE:
        return NOTICE_TODAY_MAX;
    case HostCode::EXCEED_MONTHLY_USAGE:
        return "E_MONTHLY_LIMIT";
    case HostCode::NOT_MESSENGER_USER:
        return "E_NON_PLUMO_USER";
    default:
        return NOTICE_FAILED;
    }
}

void Fail(const IFriendInfo& receiver, std::string_view notice)
{
    // The popup may have closed since the tap. The notice is shown either way.
    if (PopupFriendInvite* popup = OpenPopup())
        popup->ThrowErrorInviteFriend(receiver);
    PopupNoticeText::Toast(Locale(notice));
}

void WriteTo(const FriendPtr& receiver)
{
    // The friend is captured by value, because the row may show somebody else by the time the
    // answer comes.
    const auto sent = [receiver](const ResultData& result)
    {
        if (result.HasError())
            return Fail(*receiver, NoticeOf(*result.Error));
        // Logged before the popup is looked up, so a message that was sent is recorded even when
        // the popup has closed.
        AnalyticsHelper::SendInvitingMessage(receiver->Id());
        if (PopupFriendInvite* popup = OpenPopup())
            popup->DidInviteFriend(*receiver);
    };
    AccountManager::Instance().SendInviteMessage(QelBuildSettings::Instance().inviteTemplateId,
                                                 receiver->Id(), sent);
}
}

void FriendInviteItem::ResetData(const FriendPtr& inInfo, PopupFriendInvite& root)
{
    FriendInfo = inInfo;
    RootPopup = &root;
    TXT_Nickname->text = ProfileHelper::Name(*inInfo, NAME_LENGTH);
    ProfileHelper::OnLoadThumbnailImage(IMG_Profile.Get(), *inInfo, {}, {}, true);
    UpdateView();
}

void FriendInviteItem::UpdateView()
{
    // Exactly one of the two buttons is active, depending on whether the popup has the friend
    // marked.
    const bool isInvited = RootPopup->IsInvitedFriend(FriendInfo->Id());
    BTN_Invite->GetObject().SetActive(!isInvited);
    BTN_InviteDisable->GetObject().SetActive(isInvited);
}

void FriendInviteItem::OnClickInviteButton()
{
    if (!OpenPopup() || !OpenPopup()->IsInvitableLimit())
        return PopupNoticeText::Toast(Locale(NOTICE_TODAY_MAX));
    RootPopup->MarkInvited(*FriendInfo); // Else a second tap would write to him again.
    // Redraws this row alone. The list is sorted again when the popup updates after the answer,
    // and the friend then moves down among the invited.
    UpdateView();
    // A refusal by the server ends here with the general notice, and no message is sent.
    const auto counted = [receiver = FriendInfo](bool success)
    { success ? WriteTo(receiver) : Fail(*receiver, NOTICE_FAILED); };
    Server::Instance().friend_invite(request::Leavable(counted), FriendInfo->Id(), 0);
}
}
