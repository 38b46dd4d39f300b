/*
 * Lays the popup's products out in whole lines and hands each cell the popup together with its
 * index, so that the cells look up their product themselves.
 */
#include "guild/pocket/FamPocketScrollView.h"

#include "guild/pocket/FamPocketItemCell.h"
#include "guild/pocket/PopupFamPocket.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(FamPocketScrollView)

void FamPocketScrollView::Reset(PopupFamPocket& inPopup)
{
    _popup = &inPopup;
    const int products = static_cast<int>(inPopup.itemList.size());
    // Rounds up to whole lines: 7 products at 3 per line give (7 + 2) / 3 = 3 lines, hence 9
    // places, the last two without a product.
    const int lines = (products + cellCountPerLine() - 1) / cellCountPerLine();
    ShowFromStart(lines * cellCountPerLine());
}

void FamPocketScrollView::ResetItem(int index, QELBaseTableViewCell& cell)
{
    dynamic_cast<FamPocketItemCell&>(cell).ResetData(*_popup, index);
}
}
