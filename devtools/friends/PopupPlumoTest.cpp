/*
 * Shows the signed-in user and one of two friend lists, and sends an invitation as it opens.
 * PrevOpen fills in the user and takes both lists from the account manager, and LastOpen then
 * shows the chosen one. The toggle fetches nothing: it changes which list currentFriendList
 * returns, and ShowFriends makes the scroll view read it again.
 */
#include "devtools/friends/PopupPlumoTest.h"

#include "account/AccountManager.h"
#include "assets/webimage/widgets/app/BaseUrlImage.h"
#include "devtools/DeveloperSettings.h"
#include "devtools/friends/PlumoTestScrollView.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Toggle.h"
#include "server/model/ServerModel.h"

namespace game
{
using platform::Format;

FIELDS(PopupPlumoTest, BTN_Close, TXT_userInfo, TOG_friendType, UIMG_userThumbnail, _scrollView, OBJ_Empty)
TEMPLATE(PopupPlumoTest, "Prefab/Popup/PopupPlumoTest")

const QelAccount::FriendList& PopupPlumoTest::currentFriendList() const
{
    return TOG_friendType->isOn ? appFriendList : invitableFriendList;
}

void PopupPlumoTest::PrevOpen()
{
    QelPopup::PrevOpen();
    ShowUser();
    appFriendList = AccountManager::Instance().AppFriendsEnumerator();
    invitableFriendList = AccountManager::Instance().NoAppFriendsEnumerator();
    Invite();
}

void PopupPlumoTest::ShowUser()
{
    // Without a user the text and the picture are set to empty, so nothing of an earlier one
    // remains.
    const QelAccount::IUserInfo* user = AccountManager::Instance().UserInfo();
    TXT_userInfo->text = user ? Format("PlatformID: {0}\nPlayerID: {1}\nNickName: {2}", user->Id(),
                                       user->PLUMO_PlayerId(), user->NickName())
                              : "";
    UIMG_userThumbnail->SetImage(user ? user->Thumbnail() : "");
}

void PopupPlumoTest::Invite()
{
    const DeveloperSettings& settings = DeveloperSettings::Instance();
    platform::Log::Info("[PopupPlumoTest] SendInviteMessage begin");
    // The result arrives through the callback, so its log line can come after the "end" line. The
    // callback captures nothing and so doesn't need the popup to be open still.
    AccountManager::Instance().SendInviteMessage(
        settings.inviteTemplateId, settings.inviteReceiverId, [](const QelAccount::ResultData& result)
        { platform::Log::Info("[PopupPlumoTest] SendInviteMessage result: " + result.ToString()); });
    platform::Log::Info("[PopupPlumoTest] SendInviteMessage end");
}

void PopupPlumoTest::LastOpen()
{
    QelPopup::LastOpen();
    ShowFriends();
}

void PopupPlumoTest::ShowFriends()
{
    // Follows the list on show, so switching the toggle can bring the notice up or hide it.
    OBJ_Empty->SetActive(currentFriendList().empty());
    _scrollView->Reset();
}

void PopupPlumoTest::PrevClose()
{
    ServerModel::Instance().SaveFriendSetAsCacheAsync();
}

void PopupPlumoTest::OnButtonEvent(platform::Button& button)
{
    if (BTN_Close == &button)
        Close();
}

void PopupPlumoTest::OnToggleEvent(platform::Toggle& toggle)
{
    if (TOG_friendType == &toggle)
        ShowFriends();
}
}
