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

    void OnCreated() override;

private:
    void ResetCell(int line, int place, QELBaseTableViewCell& cell) override;
    void OnScrolled(float y);

    platform::Ref<PageShop> _page;
    std::optional<float> _preY;
};
}
