#pragma once

#include "guild/page/FamTabs.h"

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
class HasFamPage final : public FamTabs
{
public:
    void SubPageUpdate() override;

    TabMessageController& tabChatController() const { return *_tabChatController; }
    CurrentFamilyView& curFamilyView() const { return *_curFamilyView; }

    void OnButtonEvent(platform::Button& button) override;
    void OnFocus(bool hasFocus) override;

    // ---- Given by the interface, not used by the game
    TabMenuController& tabMenuController() const { return *_tabMenuController; }
    TabSearchController& tabSearchContoroller() const { return *_tabSearchContoroller; }

private:
    std::array<Tab, 3> Tabs() const override;
    void OnTabShown() override;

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
};
}
