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
    // From the page's products, among which it puts the blank for the free coins.
    void Reset(bool isInit, std::string_view InLocateID);
    CellData GetCellByCellNumber(ServerStatics::ShopType inType) const;
    int GetListIndexByMarketID(std::string_view inMarketID) const; // 0 where no product has it

    void ShowFreeCoins(); // scrolls to them

    void OnCreated() override;

private:
    void ResetItem(int index, QELBaseTableViewCell& cell) override;
    int IndexOfFreeCoins() const; // as many as there are products where none wait
    void ShowFreeSign();

    platform::Ref<PageShop> _page;
    platform::Ref<platform::Object> FreeSign; // the day's coins lie further down
};
}
