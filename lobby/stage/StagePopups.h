#pragma once

#include "server/statics/shop/ItemPackage.h"
#include "shell/bars/AttrHelper.h"

namespace game
{
// What the popups around a stage have in common.
namespace StagePopups
{
using Package = ServerStatics::RowPtr<ServerStatics::ItemPackage>;
using Category = ServerStatics::ItemPackage::EItemPackageCategory;

int64_t Shown(AttrHelper::EAttrType type); // The number on its counter.

// ---- Buying with coins
ServerStatics::RowList<ServerStatics::ItemPackage> PackagesOf(Category category);
bool CanAfford(const ServerStatics::ItemPackage& package);
void OpenCoinShop(std::string_view from); // Opens it over a stage.
}
}
