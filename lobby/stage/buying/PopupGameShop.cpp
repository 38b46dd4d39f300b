/*
 * Fills the coin shop: picks the payment rows of one shop type, sorts them into _products and then
 * resets the scroll view.
 */
#include "lobby/stage/buying/PopupGameShop.h"

#include "analytics/AnalyticsHelper.h"
#include "lobby/settings/PopupSetting.h"
#include "lobby/shop/IGShopItemScrollView.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "server/statics/Statics.h"
#include "shell/bars/GoodsTopUI.h"

namespace game
{
using ServerStatics::Payment;

FIELDS(PopupGameShop, _scrollView, OnClickTerms)
TEMPLATE(PopupGameShop, "Prefab/Popup/PopupGameShop")

namespace
{
constexpr int COINS_ALONE = 1; // A shop type.
}

void PopupGameShop::PrevOpen()
{
    QelPopup::PrevOpen();
    if (HasParam(KEY_FROM))
        AnalyticsHelper::SendShopOpened(GetParam<std::string>(KEY_FROM));
    GoodsTopUI::AddTo(*this, {.coin = true});

    _products = Statics::Instance().payment.Where([](const Payment& product)
                                                  { return product.shop_type == COINS_ALONE; });
    // Stable, so rows with the same order value keep their sequence from the table.
    std::ranges::stable_sort(_products, {}, [](const auto& product) { return product->order; });
    // Comes after the sort, since PaymentCellList hands out _products itself, not a copy.
    _scrollView->Reset();
}

void PopupGameShop::OnClickTerms()
{
    PopupSetting::OnShowPolicy();
}
}
