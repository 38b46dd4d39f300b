#pragma once

#include "framework/ui/lists/QELMuiltVerticalTableView.h"
#include "server/statics/shop/Payment.h"

namespace game
{
class PageShop;

// The shop page's list. Its templates are, in this order: coins, package, basic package, footer, free coins.
class ShopScrollView final : public QELMuiltVerticalTableView
{
public:
    // Lists the page's products, with the blank for the free coins among them.
    void Reset(bool isInit, std::string_view InLocateID);
    CellData GetCellByCellNumber(ServerStatics::ShopType inType) const;
    int GetListIndexByMarketID(std::string_view inMarketID) const; // 0 where no product has it.

    void ShowFreeCoins(); // Scrolls to them.

    void OnCreated() override;

private:
    void ResetItem(int index, QELBaseTableViewCell& cell) override;
    int IndexOfFreeCoins() const; // If none wait, the number of products.
    void ShowFreeSign();

    platform::Ref<PageShop> _page;
    platform::Ref<platform::Object> FreeSign; // Shows that the day's coins lie further down.
};
}
