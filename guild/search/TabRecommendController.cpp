/*
 * Hands the recommended guilds that FamilyInfoUtil holds to the list, and shows the hint for an
 * empty list when there are none.
 */
#include "guild/search/TabRecommendController.h"

#include "guild/model/FamilyInfoUtil.h"
#include "guild/search/RecommendScrollView.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(TabRecommendController, _scrollView, OBJ_Empty)

void TabRecommendController::UpdateUI()
{
    const auto& guilds = FamilyInfoUtil::recommendFamilyList();
    _scrollView->Reset(guilds);
    OBJ_Empty->SetActive(guilds.empty());
}
}
