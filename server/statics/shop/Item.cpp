/*
 * Looks up items by category or unlock stage, and takes apart reward texts of three parts joined
 * by colons.
 */
#include "server/statics/shop/Item.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "server/statics/Statics.h"

namespace game::ServerStatics
{
RowList<Item> Item::ItemListByCategory(ECategory category)
{
    return Statics::Instance().item.Where([&](const Item& row)
                                          { return row.category == static_cast<int>(category); });
}

bool Item::IsEnableItem(int itemId, int stage)
{
    // An id without a row counts as not enabled at any stage.
    const auto row = Statics::Instance().item.Find(itemId);
    return row && stage >= row->unlock_stage;
}

std::optional<std::string> Item::Parse(std::string_view reward, size_t index)
{
    const auto parts = StringHelper::Split(reward, ':');
    if (parts.size() != 3 || index >= parts.size())
        return std::nullopt;
    return std::string(parts[index]);
}

int Item::ToCount(std::string_view reward)
{
    // A text of the wrong shape and an empty last part both end as -1, so "1:1003:0" can still
    // give 0.
    const std::string count = Parse(reward, 2).value_or("");
    return QelExtensionMethod::IsNullOrEmpty(count) ? -1 : QelExtensionMethod::ToInt(count);
}
}
