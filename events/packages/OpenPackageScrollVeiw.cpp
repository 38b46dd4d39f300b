/*
 * Shows one tier's package in its tab: contents, price and buy button. Reset takes the tier's
 * product from the popup and builds the list that ResetItem hands to the cells. A purchase reports
 * back through OnBought, which checks the stock anew and lets the popup choose the tab.
 */
#include "events/packages/OpenPackageScrollVeiw.h"

#include "events/packages/OpenPackageItemCell.h"
#include "framework/core/text/ProjectExtensions.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/MessageBus.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "server/statics/Statics.h"
#include "server/statics/shop/ItemPackage.h"
#include "shell/shop/Delivery.h"
#include "shell/shop/Purchase.h"

namespace game
{
using ProjectExtensions::Locale;

FIELDS(OpenPackageScrollVeiw, BTN_Buy, TXT_PriceName, TXT_Price, TXT_CompletePackage, OBJ_BuyComplete)

void OpenPackageScrollVeiw::Reset(PopupOpenPackage& popup, EOpenPackageType tier)
{
    platform::MessageBus::Of<Delivery::Arrival>().Subscribe(*this,
                                                            [this](Delivery::Arrival order)
                                                            {
                                                                // Orders for other products arrive here too, and
                                                                // `payment` is null when the tier has none.
                                                                if (payment && order.productId == payment->id)
                                                                    OnBought();
                                                            });
    _popup = &popup;
    _packageType = tier;
    payment = popup.ProductOf(tier);
    BTN_Buy->GetObject().SetActive(payment != nullptr);
    OBJ_BuyComplete->SetActive(false);
    if (!payment)
        return;
    // This can call back into the popup, so `_popup` and `_packageType` have to be set before.
    CheckPaymentCount();
    const auto package = Statics::Instance().item_package.Find(payment->item_package_id);
    if (!package)
        return;
    itemList = RewardData::ParseItemIDs(package->item_ids, false);
    // The coins form the last row, bonus included: 1000 and a bonus of 200 make one row of 1200.
    itemList.emplace_back(ERewardType::COIN, payment->count + payment->count_bonus);
    TXT_Price->text = Purchase::PriceText(payment->price);
    TXT_PriceName->text = TXT_CompletePackage->text = Locale(package->name);
    ShowFromStart(static_cast<int>(itemList.size()));
}

void OpenPackageScrollVeiw::CheckPaymentCount()
{
    const bool isOnSale = ServerStatics::Payment::CheckPaymentCount(*payment);
    BTN_Buy->GetObject().SetActive(isOnSale);
    OBJ_BuyComplete->SetActive(!isOnSale);
    // The popup strikes the tier off its unsold ones, which also withdraws the bundle.
    if (!isOnSale)
        _popup->SetCompletePackage(_packageType);
}

void OpenPackageScrollVeiw::ResetItem(int index, QELBaseTableViewCell& cell)
{
    static_cast<OpenPackageItemCell&>(cell).SetUI(itemList.at(index));
}

void OpenPackageScrollVeiw::OnButtonEvent(platform::Button& button)
{
    if (&button == BTN_Buy.Get())
        Purchase::Begin(*this, payment, [this] { OnBought(); });
}

void OpenPackageScrollVeiw::OnBought()
{
    // The stock comes first, so that the popup knows what is sold before it picks a tab.
    CheckPaymentCount();
    _popup->SetShowTab();
}
}
