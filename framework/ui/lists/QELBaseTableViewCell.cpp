#include "framework/ui/lists/QELBaseTableViewCell.h"

#include "framework/ui/lists/QELBaseTableView.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(QELBaseTableViewCell)

void QELBaseTableViewCell::OnCreated()
{
    ResetAnchor();
    Initialze();
}

void QELBaseTableViewCell::ResetAnchor()
{
    // In the order of EOrientationBasis, which is the index: LEFT is 2 and gives {0, 0.5}.
    constexpr platform::Vec2 EDGES[]{{0.5f, 1}, {0.5f, 0}, {0, 0.5f}, {1, 0.5f}};
    const platform::Vec2 edge = EDGES[static_cast<int>(_basis)];
    platform::UiRect& rect = rectTransfrom();
    const platform::Vec2 size = rect.Size(); // Measured first, for the cell may have been stretched.
    rect.SetAnchors(edge);
    rect.SetPivot(edge);
    rect.SetSize(size);
}
}
