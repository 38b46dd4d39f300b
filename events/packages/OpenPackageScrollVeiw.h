/*
 * Declares the view for one tier's package; PopupOpenPackage owns the choice of tier and hears
 * from it when the package is sold.
 */
#pragma once

#include "events/packages/PopupOpenPackage.h"
#include "framework/ui/lists/QELVerticalTableView.h"
#include "framework/ui/rewards/RewardData.h"

namespace game
{
// What a package holds, and the button that buys it.
class OpenPackageScrollVeiw final : public QELVerticalTableView
{
public:
    using EOpenPackageType = PopupOpenPackage::EOpenPackageType;

    // Call it only once the popup has its products and its list of unsold tiers, because a sold
    // package is struck off that list at once.
    void Reset(PopupOpenPackage& popup, EOpenPackageType tier);
    void OnButtonEvent(platform::Button& button) override;

private:
    void ResetItem(int index, QELBaseTableViewCell& cell) override;
    void CheckPaymentCount();
    void OnBought();

    platform::Ref<platform::Button> BTN_Buy;
    platform::Ref<platform::Label> TXT_PriceName;
    platform::Ref<platform::Label> TXT_Price;
    platform::Ref<platform::Label> TXT_CompletePackage;
    platform::Ref<platform::Object> OBJ_BuyComplete;

    platform::Ref<PopupOpenPackage> _popup;
    PopupOpenPackage::Product payment; // None if it isn't sold here.
    // The package's items, then its coins.
    std::vector<RewardData> itemList;
    EOpenPackageType _packageType = EOpenPackageType::Silver;
};
}
