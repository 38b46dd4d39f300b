/*
 * Shows a product with its price and hands the player's decision to the callback given to Open. A
 * button answers through Close; a sheet that is destroyed without one answers no from OnDestroyed.
 */
#include "standin/store/StoreSheet.h"

#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/time/MainThread.h"
#include "platform/ui/Label.h"

namespace standin
{
FIELDS(StoreSheet, TXT_StoreProduct, TXT_StorePrice, OnBuy, OnCancel)
TEMPLATE(StoreSheet, "Prefab/StandIn/StoreSheet")

void StoreSheet::Open(const std::string& product, const std::string& price, Decided decided)
{
    auto& sheet = platform::Instantiate<StoreSheet>();
    sheet.TXT_StoreProduct->text = product;
    sheet.TXT_StorePrice->text = price;
    sheet._decided = std::move(decided);
}

void StoreSheet::Close(bool buys)
{
    // Emptied before the sheet is destroyed, so that OnDestroyed finds no callback and doesn't
    // answer a second time.
    const Decided decided = std::exchange(_decided, {});
    GetObject().Destroy();
    decided(buys);
}

void StoreSheet::OnDestroyed()
{
    PhoneScreen::OnDestroyed();
    // Posted, so that the callback doesn't run in the middle of the destruction.
    if (_decided)
        platform::MainThread::Post([decided = std::move(_decided)] { decided(false); });
}
}
