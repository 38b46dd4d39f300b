#pragma once

#include "guild/page/FamTabs.h"

namespace game
{
class TabCreateController;
class TabRecommendController;
class TabSearchController;

// The guild's page for a player without one: the ways to find or found it.
class NoFamPage final : public FamTabs
{
public:
    void SubPageUpdate() override;

    // ---- Given by the interface, not used by the game
    TabRecommendController& tabRecommendController() const { return *_tabRecommendController; }
    TabCreateController& tabCreateController() const { return *_tabCreateController; }
    TabSearchController& tabNoFamSearchController() const { return *_tabNoFamSearchController; }

private:
    std::array<Tab, 3> Tabs() const override;

    platform::Ref<platform::Object> BTN_Recommend;
    platform::Ref<platform::Button> BTN_RecommendDim;
    platform::Ref<platform::Object> BTN_Create;
    platform::Ref<platform::Button> BTN_CreateDim;
    platform::Ref<platform::Object> BTN_Search;
    platform::Ref<platform::Button> BTN_SearchDim;
    platform::Ref<TabRecommendController> _tabRecommendController;
    platform::Ref<TabCreateController> _tabCreateController;
    platform::Ref<TabSearchController> _tabNoFamSearchController;
};
}
