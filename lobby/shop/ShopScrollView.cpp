/*
 * Lays out the shop page's products as cells of several templates and shows the sign for free
 * coins. It works directly on the page's paymentCellList: Reset puts the blank for the free coins
 * into it, so a product's index there is also its cell's index. Footer cells come after the
 * products and have no entry in the list. Scrolling closes the page's bubble, and movement of the
 * list updates the sign.
 */
#include "lobby/shop/ShopScrollView.h"

#include "lobby/shop/PageShop.h"
#include "lobby/shop/cells/ShopItemCell.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/UiRect.h"

namespace game
{
using ServerStatics::Payment;
using ServerStatics::ShopType;

FIELDS(ShopScrollView, _page, FreeSign, ShowFreeCoins)

namespace
{
// The numbers are positions in the order of the templates, so the two must change together. Types
// not named here use the coin template, 0.
int TemplateNumber(ShopType type)
{
    switch (type)
    {
    case ShopType::gen_pacakge:
        return 1;
    case ShopType::basic_package:
        return 2;
    case ShopType::none:
        return 3;
    case ShopType::ad_package:
        return 4;
    default:
        return 0;
    }
}

ShopType TypeOf(const ServerStatics::RowPtr<Payment>& product)
{
    return static_cast<ShopType>(product->shop_type);
}
}

void ShopScrollView::OnCreated()
{
    QELMuiltVerticalTableView::OnCreated();
    Scrolls().Subscribe(*this, [this](platform::Vec2) { _page->OnHelpSwitch(nullptr, -1); });
    GetComponent<platform::ScrollView>()->Moves().Subscribe(*this,
                                                            [this](platform::Vec2) { ShowFreeSign(); });
}

void ShopScrollView::Reset(bool isInit, std::string_view InLocateID)
{
    // A reference, as the blank has to end up in the page's own list.
    auto& products = _page->paymentCellList;
    const auto firstCoins = std::ranges::find(products, ShopType::cash, TypeOf);
    const bool hasFreeCoins = std::ranges::count(products, ShopType::ad_package, TypeOf) > 0;
    // The blank goes in front of the first coins, and only if an ad or the daily coins are on
    // offer. A list that already has one gets no second.
    if (firstCoins != products.end() && !hasFreeCoins && (_page->advertisement || _page->IsAlarm()))
    {
        const auto blank = std::make_shared<Payment>();
        blank->shop_type = static_cast<int>(ShopType::ad_package);
        products.insert(firstCoins, blank);
    }

    std::vector<CellData> cells;
    for (const auto& product : products)
        cells.push_back(GetCellByCellNumber(TypeOf(product)));
    // Five products, the blank included, give seven cells in the short list and six in the full
    // one.
    cells.insert(cells.end(), _page->IsSimple() ? 2 : 1, GetCellByCellNumber(ShopType::none));
    SetTotalCellCount(static_cast<int>(cells.size()), cells);
    Refresh();
    // Only now do the cells exist that can be scrolled to. Without isInit the list isn't moved.
    if (isInit)
        LocateCell(GetListIndexByMarketID(InLocateID), ERangeAnchor::CENTER);
    ShowFreeSign();
}

CellData ShopScrollView::GetCellByCellNumber(ShopType inType) const
{
    const int number = TemplateNumber(inType);
    // The template itself is measured, before any cell is made from it; one that isn't a
    // ShopItemCell throws std::bad_cast.
    const auto& cell = dynamic_cast<const ShopItemCell&>(*GetTemplate(number));
    return {cell.GetWidth(), cell.GetHeihgt(), number};
}

int ShopScrollView::GetListIndexByMarketID(std::string_view inMarketID) const
{
    const auto& products = _page->paymentCellList;
    const auto found =
        std::ranges::find(products, inMarketID, [](const auto& product) { return product->market_item_id; });
    // The empty id is tested apart, for the blank's id is never set and might match it.
    return inMarketID.empty() || found == products.end() ? 0 : static_cast<int>(found - products.begin());
}

void ShopScrollView::ResetItem(int index, QELBaseTableViewCell& cell)
{
    // For a footer cell the index is at or past the end of paymentCellList, so ResetData must
    // allow for that.
    dynamic_cast<ShopItemCell&>(cell).ResetData(*_page, index);
}

// ---- The coins of the day

int ShopScrollView::IndexOfFreeCoins() const
{
    const auto& products = _page->paymentCellList;
    return static_cast<int>(std::ranges::find(products, ShopType::ad_package, TypeOf) - products.begin());
}

void ShopScrollView::ShowFreeSign()
{
    constexpr int FIRST_OUT_OF_SIGHT = 2;
    constexpr float COMES_INTO_SIGHT = 220; // The free coins are in sight once the list is scrolled that far.
    // With the blank at index 3 the sign shows at a scroll of 100 and is gone at 220. At index 0
    // or 1 it isn't needed.
    FreeSign->SetActive(_page->IsAlarm() && IndexOfFreeCoins() >= FIRST_OUT_OF_SIGHT &&
                        currentContentLocation() < COMES_INTO_SIGHT);
}

void ShopScrollView::ShowFreeCoins()
{
    constexpr float SECONDS = 0.4f;
    // Without a blank the index is the number of products, which is still a cell: the first
    // footer.
    LocateCell(IndexOfFreeCoins(), ERangeAnchor::CENTER, SECONDS);
}
}
