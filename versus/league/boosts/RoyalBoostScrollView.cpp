/*
 * Feeds the list from RoyalBoostController's table: Reset gives the number of rows, and ResetItem
 * fills a cell with the boost at that index, counted from 0.
 */
#include "versus/league/boosts/RoyalBoostScrollView.h"

#include "platform/scene/template/Fields.h"
#include "versus/league/boosts/RoyalBoostController.h"
#include "versus/league/boosts/RoyalBoostItemCell.h"

namespace game
{
FIELDS(RoyalBoostScrollView)

void RoyalBoostScrollView::Reset()
{
    ShowFromStart(RoyalBoostController::GetBoostCount());
}

void RoyalBoostScrollView::ResetItem(int index, QELBaseTableViewCell& cell)
{
    dynamic_cast<RoyalBoostItemCell&>(cell).ResetData(RoyalBoostController::Boosts()[index]);
}
}
