#pragma once

#include "framework/core/behaviours/QelUI.h"

namespace platform
{
class Skeleton;
}

namespace game
{
class CurrentFamilyView;
class TabMenuController;
class TabMessageController;
class TabSearchController;

// A member's side of the guild's page: the lodge with its chat, the guild's own things, and a look at others.
class HasFamPage final : public QelUI
{
public:
    enum Tab
    {
        CHAT,
        MY_GUILD,
        SEARCH,
    };

    void InitToggleView(int inInitPage); // a Tab; any other number is the chat
    int PresentTab() const { return _tab; }
    void SubPageUpdate(); // after every change of membership

    TabMessageController& tabChatController() const { return *_tabChatController; }
    TabMenuController& tabMenuController() const { return *_tabMenuController; }
    TabSearchController& tabSearchContoroller() const { return *_tabSearchContoroller; }
    CurrentFamilyView& curFamilyView() const { return *_curFamilyView; }

    void OnButtonEvent(platform::Button& button) override;
    void OnFocus(bool hasFocus) override;

private:
    void SetButton(bool isChat, bool isMyTeam, bool isSearch);

    // Of each tab, the look of the chosen one and the button of the others.
    platform::Ref<platform::Object> BTN_Chat;
    platform::Ref<platform::Button> BTN_ChatDim;
    platform::Ref<platform::Object> BTN_MyTeam;
    platform::Ref<platform::Button> BTN_MyTeamDim;
    platform::Ref<platform::Object> BTN_Search;
    platform::Ref<platform::Button> BTN_SearchDim;
    platform::Ref<TabMessageController> _tabChatController;
    platform::Ref<TabMenuController> _tabMenuController;
    platform::Ref<TabSearchController> _tabSearchContoroller;
    platform::Ref<CurrentFamilyView> _curFamilyView;
    platform::Ref<platform::Skeleton> Lodge;
    int _tab = CHAT;
};
}
