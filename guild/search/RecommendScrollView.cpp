/*
 * Keeps its own copy of the guild list and fills each cell from it by index, so later changes to
 * the caller's list don't reach the cells.
 */
#include "guild/search/RecommendScrollView.h"

#include "guild/search/RecommendFamilyItemCell.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(RecommendScrollView)

void RecommendScrollView::Reset(const Guilds& inFamilyDataList)
{
    // Assigned before ShowFromStart, because ResetItem reads from this list when a cell is to be
    // filled.
    _familyDataList = inFamilyDataList;
    ShowFromStart(static_cast<int>(_familyDataList.size()));
}

void RecommendScrollView::ResetItem(int index, QELBaseTableViewCell& cell)
{
    dynamic_cast<RecommendFamilyItemCell&>(cell).ResetData(_familyDataList.at(index));
}
}
