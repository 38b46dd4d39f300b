/*
 * Ties the three tabs of a member's page to their buttons and passes updates on to their
 * controllers. The base class learns of the tabs through Tabs(), and the lodge's animation follows
 * from which tab object is active. An update goes to all three tabs and the header, whichever tab
 * is open.
 */
#include "guild/page/HasFamPage.h"

#include "framework/core/behaviours/QELBehaviour.h"
#include "guild/chat/EmojiIME.h"
#include "guild/chat/TabMessageController.h"
#include "guild/page/CurrentFamilyView.h"
#include "guild/page/TabMenuController.h"
#include "guild/search/TabSearchController.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "realtime/channel/WebsocketClient.h"
#include "shell/lobby/Lobby.h"

namespace game
{
FIELDS(HasFamPage, BTN_Chat, BTN_ChatDim, BTN_MyTeam, BTN_MyTeamDim, BTN_Search, BTN_SearchDim,
       _tabChatController, _tabMenuController, _tabSearchContoroller, _curFamilyView, Lodge)

std::array<FamTabs::Tab, 3> HasFamPage::Tabs() const
{
    // Of each pair of buttons only the Dim one is held as a Button; the other is a plain object.
    return {Tab{_tabChatController->GetObject(), *BTN_Chat, *BTN_ChatDim},
            Tab{_tabMenuController->GetObject(), *BTN_MyTeam, *BTN_MyTeamDim},
            Tab{_tabSearchContoroller->GetObject(), *BTN_Search, *BTN_SearchDim}};
}

void HasFamPage::OnTabShown()
{
    // The menu is the one tab without a list, so if it is inactive, the chat or the search is
    // open. This reads the objects' active state and so must run after the tabs have been
    // switched.
    const bool hasList = !_tabMenuController->GetObject().IsActiveSelf();
    Lodge->Play(hasList ? "calm" : "idle", true); // Nobody stands behind the lists.
}

void HasFamPage::SubPageUpdate()
{
    _tabChatController->UpdateUI();
    _tabMenuController->UpdateUI();
    _tabSearchContoroller->UpdateUI();
    _curFamilyView->SetFamilyView(true);
}

void HasFamPage::OnButtonEvent(platform::Button& button)
{
    // The base handles the button first; the emoji keyboard then closes whichever button it was.
    FamTabs::OnButtonEvent(button);
    if (EmojiIME* keyboard = EmojiIME::Instance())
        keyboard->CloseIME();
}

// The connection may have been lost while the game was in the background.
void HasFamPage::OnFocus(bool hasFocus)
{
    // The notice is raised only while this page is the one in view. PageFamilyManager takes it
    // down again at the next change of page.
    if (hasFocus && Lobby::IsAt(EPageType::FAMILY) && !WebsocketClient::Instance().IsConnected())
        _tabChatController->SetFamilyDisconnectNoticeEnable(true);
}
}
