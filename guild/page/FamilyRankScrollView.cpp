/*
 * Lists the ranked guilds and passes taps on a row to its own OnClickFamilyName.
 */
#include "guild/page/FamilyRankScrollView.h"

#include "guild/page/FamilyRankItemCell.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(FamilyRankScrollView)

void FamilyRankScrollView::Reset(const Guilds& guilds)
{
    // Stored before the rows are shown, because ResetItem looks up each guild here by its index.
    _guilds = guilds;
    ShowFromStart(static_cast<int>(guilds.size()));
}

void FamilyRankScrollView::ResetItem(int index, QELBaseTableViewCell& cell)
{
    auto& row = dynamic_cast<FamilyRankItemCell&>(cell);
    row.OnClickFamilyName = std::bind_front(&FamilyRankScrollView::OnClickFamilyName, this);
    row.ResetData(*_guilds.at(index), index);
}
}
