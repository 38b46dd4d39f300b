#pragma once

#include "framework/core/behaviours/QelUI.h"

namespace game
{
class TabCreateController;
class TabRecommendController;
class TabSearchController;

// The guild's page for a player without one: the ways to find or found it.
class NoFamPage final : public QelUI
{
public:
    enum Tab
    {
        RECOMMEND,
        CREATE,
        SEARCH,
    };

    void InitToggleView(int inInitPage); // a Tab; any other number is the recommended guilds
    int PresentTab() const { return _tab; }
    void SubPageUpdate(); // after every change of membership

    TabRecommendController& tabRecommendController() const { return *_tabRecommendController; }
    TabCreateController& tabCreateController() const { return *_tabCreateController; }
    TabSearchController& tabNoFamSearchController() const { return *_tabNoFamSearchController; }

    void OnButtonEvent(platform::Button& button) override;

private:
    void SetButton(bool isRecommend, bool isCreate, bool isSearch);

    // Of each tab, the look of the chosen one and the button of the others.
    platform::Ref<platform::Object> BTN_Recommend;
    platform::Ref<platform::Button> BTN_RecommendDim;
    platform::Ref<platform::Object> BTN_Create;
    platform::Ref<platform::Button> BTN_CreateDim;
    platform::Ref<platform::Object> BTN_Search;
    platform::Ref<platform::Button> BTN_SearchDim;
    platform::Ref<TabRecommendController> _tabRecommendController;
    platform::Ref<TabCreateController> _tabCreateController;
    platform::Ref<TabSearchController> _tabNoFamSearchController;
    int _tab = RECOMMEND;
};
}
