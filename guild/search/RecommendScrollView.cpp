#include "guild/search/RecommendScrollView.h"

#include "guild/search/RecommendFamilyItemCell.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(RecommendScrollView)

void RecommendScrollView::OnCreated()
{
    QELVerticalTableView::OnCreated();
    templateCell()->GetObject().SetActive(false);
}

void RecommendScrollView::Reset(const Guilds& inFamilyDataList)
{
    _familyDataList = inFamilyDataList;
    SetTotalCellCount(static_cast<int>(_familyDataList.size()));
    Refresh();
    LocateCell(0, ERangeAnchor::FRONT);
}

void RecommendScrollView::ResetCell(int line, int place, QELBaseTableViewCell& cell)
{
    dynamic_cast<RecommendFamilyItemCell&>(cell).ResetData(
        _familyDataList.at(line * cellCountPerLine() + place));
}
}
