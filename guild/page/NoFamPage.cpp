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

void NoFamPage::InitToggleView(int inInitPage)
{
    _tab = inInitPage == CREATE || inInitPage == SEARCH ? inInitPage : RECOMMEND;
    SetButton(_tab == RECOMMEND, _tab == CREATE, _tab == SEARCH);
}

void NoFamPage::SetButton(bool isRecommend, bool isCreate, bool isSearch)
{
    _tabRecommendController->GetObject().SetActive(isRecommend);
    _tabCreateController->GetObject().SetActive(isCreate);
    _tabNoFamSearchController->GetObject().SetActive(isSearch);
    BTN_Recommend->SetActive(isRecommend);
    BTN_RecommendDim->GetObject().SetActive(!isRecommend);
    BTN_Create->SetActive(isCreate);
    BTN_CreateDim->GetObject().SetActive(!isCreate);
    BTN_Search->SetActive(isSearch);
    BTN_SearchDim->GetObject().SetActive(!isSearch);
}

void NoFamPage::SubPageUpdate()
{
    _tabRecommendController->UpdateUI();
    _tabCreateController->UpdateUI();
    _tabNoFamSearchController->UpdateUI();
}

void NoFamPage::OnButtonEvent(platform::Button& button)
{
    if (&button == BTN_RecommendDim.Get())
        InitToggleView(RECOMMEND);
    else if (&button == BTN_CreateDim.Get())
        InitToggleView(CREATE);
    else if (&button == BTN_SearchDim.Get())
        InitToggleView(SEARCH);
}
}
