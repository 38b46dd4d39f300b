/*
 * Fills the list of a star collector's group from the popup that holds the data; Reset keeps that
 * popup before it shows the list, because ResetItem dereferences it for each cell, and it picks
 * the text for an empty group.
 */
#include "events/stars/StarCollectorScrollView.h"

#include "events/stars/PopupStarCollector.h"
#include "events/stars/StarCollectorItemCell.h"
#include "framework/core/text/ProjectExtensions.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"

namespace game
{
FIELDS(StarCollectorScrollView, TXT_Empty)

void StarCollectorScrollView::Reset(PopupStarCollector& popup, bool isReached)
{
    _popup = &popup;
    TXT_Empty->GetObject().SetActive(popup.GroupList().empty());
    TXT_Empty->text =
        ProjectExtensions::Locale(isReached ? "STAR_COLLECTOR_NOBODY" : "STAR_COLLECTOR_FAILED");
    ShowFromStart(static_cast<int>(popup.GroupList().size()));
}

void StarCollectorScrollView::ResetItem(int index, QELBaseTableViewCell& cell)
{
    dynamic_cast<StarCollectorItemCell&>(cell).ResetData(index, *_popup);
}
}
