#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "platform/data/NamedEnum.h"
#include "platform/ui/UiRect.h"

namespace game
{
class QELBaseTableView;

// The edge at which line 0 of a list is.
NAMED_ENUM(EOrientationBasis, int, TOP, BOTTOM, LEFT, RIGHT);

// A cell of a list. It is used again and again, for one item after another; the list binds it.
class QELBaseTableViewCell : public QelUI
{
public:
    int cellIndex = 0;  // The item that it was last taken for.
    int cellNumber = 0; // The number of its template, in a list with several.
    platform::Ref<QELBaseTableView> cellParent;
    EOrientationBasis _basis = EOrientationBasis::TOP; // Given by the list.

    platform::UiRect& rectTransfrom() const { return platform::UiRect::On(GetObject()); }
    float width() const { return rectTransfrom().Width() * GetObject().Scale().x; }
    float height() const { return rectTransfrom().Height() * GetObject().Scale().y; }

    // ---- For concrete cells
    virtual void ResetAnchor(); // Holds the cell at the edge where the list begins.
    virtual void Initialze() {} // Called once.
    virtual void OnReload() {}  // Called after a refresh, when all cells are bound.
    virtual void OnRecycle() {} // Called when its item is no longer shown.

    void OnCreated() override;
};

using QELVerticalTableViewCell = QELBaseTableViewCell;
using QELHorizontalTableViewCell = QELBaseTableViewCell;
}
