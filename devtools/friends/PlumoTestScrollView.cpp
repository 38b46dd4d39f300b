/*
 * Gives the table the row count and cell data of whichever friend list the popup above it has
 * selected, asking the popup each time instead of keeping a copy.
 */
#include "devtools/friends/PlumoTestScrollView.h"

#include "devtools/friends/PlumoTestCell.h"
#include "devtools/friends/PopupPlumoTest.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(PlumoTestScrollView)

PopupPlumoTest& PlumoTestScrollView::Popup() const
{
    return *GetObject().GetInParents<PopupPlumoTest>();
}

void PlumoTestScrollView::Reset()
{
    ShowFromStart(static_cast<int>(Popup().currentFriendList().size()));
}

void PlumoTestScrollView::ResetItem(int index, QELBaseTableViewCell& cell)
{
    dynamic_cast<PlumoTestCell&>(cell).ResetData(Popup(), index);
}
}
