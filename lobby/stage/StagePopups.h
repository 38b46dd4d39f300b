#pragma once

#include "lobby/bars/AttrHelper.h"
#include "lobby/bars/GoodsTopUI.h"
#include "server/statics/shop/ItemPackage.h"

namespace game
{
class QelPopup;

// What the popups around a stage have in common.
namespace StagePopups
{
using Package = ServerStatics::RowPtr<ServerStatics::ItemPackage>;
using Category = ServerStatics::ItemPackage::EItemPackageCategory;
using Ended = std::function<void(bool success)>;

GoodsTopUI& AddTopBar(QelPopup& popup, const GoodsTopUI::Parts& parts);
void Toast(const std::string& text);

// Covers the screen and gives the callback for one call. `ended` hears once how that went, unless the
// caller is gone; an error that never calls back counts as a failure. After a success the cover stays
// for the caller to lift.
Ended CoverCall(platform::Behaviour& caller, const Ended& ended, float dim = 0.5f);
void HideSpinner(); // the cover stays while something flies

// ---- Goods
int64_t Shown(AttrHelper::EAttrType type);
bool HasEndlessHearts();

// ---- Buying with coins
ServerStatics::RowList<ServerStatics::ItemPackage> PackagesOf(Category category);
bool CanAfford(const ServerStatics::ItemPackage& package);
void OpenCoinShop(std::string_view from); // over a stage
void GoToShopPage();                      // in the lobby; destroys all popups
}
}
