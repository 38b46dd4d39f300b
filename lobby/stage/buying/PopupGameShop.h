#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "server/statics/shop/Payment.h"

namespace game
{
class IGShopItemScrollView;

// Sells coins over a stage, where the shop page can't be reached.
class PopupGameShop final : public QelPopup
{
public:
    static constexpr std::string_view KEY_FROM = "From"; // Tells the reports who has opened it.

    void PrevOpen() override;

    // The products, in the order in which they are shown.
    const ServerStatics::RowList<ServerStatics::Payment>& PaymentCellList() const { return _products; }

private:
    void OnClickTerms();

    platform::Ref<IGShopItemScrollView> _scrollView;
    ServerStatics::RowList<ServerStatics::Payment> _products;
};
}
