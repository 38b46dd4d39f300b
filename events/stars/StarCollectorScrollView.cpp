#include "events/stars/StarCollectorScrollView.h"

#include "events/stars/PopupStarCollector.h"
#include "events/stars/StarCollectorItemCell.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(StarCollectorScrollView, TXT_Empty)

void StarCollectorScrollView::Reset(PopupStarCollector& popup)
{
    _popup = &popup;
    TXT_Empty->SetActive(popup.GroupList().empty());
    ShowFromStart(static_cast<int>(popup.GroupList().size()));
}

void StarCollectorScrollView::ResetItem(int index, QELBaseTableViewCell& cell)
{
    dynamic_cast<StarCollectorItemCell&>(cell).ResetData(index, *_popup);
}
}
