/*
 * Gives stage popups their shared steps for buying: list a category's packages, compare a price
 * with the coins, and open the coin shop if they fall short.
 */
#include "lobby/stage/StagePopups.h"

#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "lobby/stage/buying/PopupGameShop.h"
#include "server/statics/Statics.h"

namespace game::StagePopups
{
using namespace platform;
using QELCommon::Hash;
using ServerStatics::ItemPackage;

int64_t Shown(AttrHelper::EAttrType type)
{
    return AttrHelper::Instance()->GetAttr(type);
}

ServerStatics::RowList<ItemPackage> PackagesOf(Category category)
{
    return Statics::Instance().item_package.Where([category](const ItemPackage& package)
                                                  { return package.category == static_cast<int>(category); });
}

bool CanAfford(const ItemPackage& package)
{
    // Measured by the number on the counter. Exactly enough will do: 900 coins pay for 900.
    return Shown(AttrHelper::EAttrType::Cash) >= package.cash;
}

void OpenCoinShop(std::string_view from)
{
    // The opener's name travels as a popup parameter under KEY_FROM.
    PopupManager::Instance().Show<PopupGameShop>({}, {}, Hash(PopupGameShop::KEY_FROM, from));
}
}
