#pragma once

#include "framework/ui/lists/QELBaseTableViewCell.h"
#include "server/statics/shop/Payment.h"

namespace game
{
class PageShop;

// Base of the shop page's cells.
class ShopItemCell : public QELVerticalTableViewCell
{
public:
    virtual void ResetData(PageShop& inPage, int inIndex); // Overrides call this first.
    float GetWidth() const { return rectTransfrom().Width(); }
    float GetHeihgt() const { return rectTransfrom().Height(); }

protected:
    platform::Ref<PageShop> _pageShop;
    int _indexInTable = 0;
    ServerStatics::RowPtr<ServerStatics::Payment> _paymentData; // None in a footer.

private:
    void OnClickBuy();
};
}
