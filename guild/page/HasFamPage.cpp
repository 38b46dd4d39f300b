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

void HasFamPage::InitToggleView(int inInitPage)
{
    _tab = inInitPage == MY_GUILD || inInitPage == SEARCH ? inInitPage : CHAT;
    SetButton(_tab == CHAT, _tab == MY_GUILD, _tab == SEARCH);
}

void HasFamPage::SetButton(bool isChat, bool isMyTeam, bool isSearch)
{
    _tabChatController->GetObject().SetActive(isChat);
    _tabMenuController->GetObject().SetActive(isMyTeam);
    _tabSearchContoroller->GetObject().SetActive(isSearch);
    BTN_Chat->SetActive(isChat);
    BTN_ChatDim->GetObject().SetActive(!isChat);
    BTN_MyTeam->SetActive(isMyTeam);
    BTN_MyTeamDim->GetObject().SetActive(!isMyTeam);
    BTN_Search->SetActive(isSearch);
    BTN_SearchDim->GetObject().SetActive(!isSearch);
    Lodge->Play(isMyTeam ? "idle" : "calm", true); // nobody stands behind the lists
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
    if (&button == BTN_ChatDim.Get())
        InitToggleView(CHAT);
    else if (&button == BTN_MyTeamDim.Get())
        InitToggleView(MY_GUILD);
    else if (&button == BTN_SearchDim.Get())
        InitToggleView(SEARCH);
    if (EmojiIME* keyboard = EmojiIME::Instance())
        keyboard->CloseIME();
}

// The connection may have been lost while the game was in the background.
void HasFamPage::OnFocus(bool hasFocus)
{
    if (hasFocus && Lobby::IsAt(EPageType::FAMILY) && !WebsocketClient::Instance().IsConnected())
        _tabChatController->SetFamilyDisconnectNoticeEnable(true);
}
}
