/*
 * Describes the three tabs of a player without a guild to the base class and refreshes two of them
 * on an update.
 */
#include "guild/page/NoFamPage.h"

#include "guild/search/TabCreateController.h"
#include "guild/search/TabRecommendController.h"
#include "guild/search/TabSearchController.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"

namespace game
{
FIELDS(NoFamPage, BTN_Recommend, BTN_RecommendDim, BTN_Create, BTN_CreateDim, BTN_Search, BTN_SearchDim,
       _tabRecommendController, _tabCreateController, _tabNoFamSearchController)

std::array<FamTabs::Tab, 3> NoFamPage::Tabs() const
{
    // The tab objects come from their controllers, so all three controllers must be bound before
    // the tabs are asked for.
    return {Tab{_tabRecommendController->GetObject(), *BTN_Recommend, *BTN_RecommendDim},
            Tab{_tabCreateController->GetObject(), *BTN_Create, *BTN_CreateDim},
            Tab{_tabNoFamSearchController->GetObject(), *BTN_Search, *BTN_SearchDim}};
}

void NoFamPage::SubPageUpdate()
{
    // The create tab is left as it stands; only the other two are refreshed here.
    _tabRecommendController->UpdateUI();
    _tabNoFamSearchController->UpdateUI();
}
}
