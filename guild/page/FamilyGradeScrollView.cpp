/*
 * Lays out one column for each guild level up to the highest and scrolls to that of the player's
 * guild. Columns count from 0 and levels from 1, which ResetItem and Reset each convert.
 */
#include "guild/page/FamilyGradeScrollView.h"

#include "framework/ui/lists/ScrollRectEx.h"
#include "guild/page/FamilyGradeItemCell.h"
#include "platform/scene/template/Fields.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/statics/guild/FamilyLevel.h"

namespace game
{
FIELDS(FamilyGradeScrollView)

void FamilyGradeScrollView::Reset()
{
    SetTotalCellCount(ServerStatics::FamilyLevel::GetMaxLevel());
    Refresh();
    // Level 5 stands in column 4. A level of 0 would give -1, so it is raised to the first column.
    LocateCell(std::max(ServerModel::Instance().family_info()->Level() - 1, 0), ERangeAnchor::CENTER);
}

float FamilyGradeScrollView::GetScrollContentPosX() const
{
    return GetScrollRectEx()->content->GetObject().WorldPosition().x;
}

float FamilyGradeScrollView::GetItemWith() const
{
    return templateCell()->width();
}

void FamilyGradeScrollView::ResetItem(int index, QELBaseTableViewCell& cell)
{
    dynamic_cast<FamilyGradeItemCell&>(cell).ResetData(index + 1);
}
}
