/*
 * Fills the popup as it opens: the chances of the grades come from RoyalBoostController and go one
 * to a label, then the list of boosts is reset.
 */
#include "versus/league/boosts/PopupRoyalBoostGuide.h"

#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "versus/league/boosts/RoyalBoostController.h"
#include "versus/league/boosts/RoyalBoostScrollView.h"

namespace game
{
FIELDS(PopupRoyalBoostGuide, TXT_Rates, _scrollView)
TEMPLATE(PopupRoyalBoostGuide, "Prefab/Popup/Blitz/PopupRoyalBoostGuide")

void PopupRoyalBoostGuide::PrevOpen()
{
    QelPopup::PrevOpen();
    Init();
}

void PopupRoyalBoostGuide::Init()
{
    const RoyalBoostController::Chances chances = RoyalBoostController::GetChances();
    // The chances are thousandths, and dividing by 10.0 keeps the fraction: 45 gives 4.5, where
    // whole numbers would give 4.
    for (size_t grade = 0; grade < chances.size(); ++grade)
        TXT_Rates.at(grade)->text = platform::Format("{0}%", chances[grade] / 10.0);
    _scrollView->Reset();
}
}
