/*
 * Ranks the members by their stars and feeds the rows of the list. Reset must rebuild _parts
 * before ShowFromStart, since ResetItem reads it by index.
 */
#include "guild/chest/FamChestScrollView.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "guild/chest/FamChestItemCell.h"
#include "platform/scene/template/Fields.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyTreasure.h"

namespace game
{
FIELDS(FamChestScrollView, TXT_Empty)

void FamChestScrollView::Reset()
{
    _parts.clear();
    for (const auto& [userId, part] : ServerModel::Instance().family_treasure_set())
    {
        if (const int stars = QelExtensionMethod::ToInt(part->star()); stars > 0)
            _parts.push_back({.userId = userId, .stars = stars});
    }
    // Members with equal stars keep the order of the set, yet each gets a place of his own.
    std::ranges::stable_sort(_parts, std::greater(), &Part::stars);
    TXT_Empty->SetActive(_parts.empty());
    ShowFromStart(static_cast<int>(_parts.size()));
}

void FamChestScrollView::ResetItem(int index, QELBaseTableViewCell& cell)
{
    // Places count from 1. The cast throws if the list's cell is of another class.
    dynamic_cast<FamChestItemCell&>(cell).ResetData(index + 1, _parts.at(index));
}
}
