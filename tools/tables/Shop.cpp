/*
 * Checks what single cells can't show: that a price, the goods and the pocket behind a sale fit
 * together. It goes through the packages first and remembers the empty ones, which the payments
 * are then held against. The first row that fails ends the check with a SheetError.
 */
#include "tools/tables/Shop.h"

#include "server/statics/shop/ItemPackage.h"
#include "server/statics/shop/Payment.h"

#include <set>

namespace tables
{
using game::ServerStatics::ItemPackage;
using game::ServerStatics::Payment;
using platform::JsonNode;
using Category = ItemPackage::EItemPackageCategory;

namespace
{
constexpr int FREE_CONTINUE = 600;

// The range relies on the order of the enumerators: a category placed between PASSIVE_ITEM and
// GAME_CONTINUE counts as sold for coins.
bool CostsCoins(const ItemPackage& package)
{
    const auto category = static_cast<Category>(package.category);
    return category >= Category::PASSIVE_ITEM && category <= Category::GAME_CONTINUE &&
           package.id != FREE_CONTINUE;
}

bool HasGoods(const std::string& cell)
{
    return !cell.empty() && cell != "-";
}
}

void CheckShop(const TableBook& book)
{
    const auto refuse = [&book](std::string_view table, const JsonNode& row, const std::string& reason)
    { throw SheetError(book.PlaceOf(table, row) + ": " + reason); };

    // 0 stands for no package, so a payment without one is treated like a payment for an empty
    // one.
    std::set<int> emptyPackages{0};
    for (const JsonNode& row : book.RowsOf("item_package").Items())
    {
        ItemPackage package;
        package.DecodeFromJson(row);
        // Goods for the family alone are enough. An empty package that costs no coins isn't
        // refused here, only remembered.
        const bool isEmpty = !HasGoods(package.item_ids) && !HasGoods(package.family_item_ids);
        if (isEmpty)
            emptyPackages.insert(package.id);
        if (CostsCoins(package) && package.cash < 1)
            refuse("item_package", row, "cash \"" + row["cash"].Text() + "\" is no price in coins");
        if (CostsCoins(package) && isEmpty)
            refuse("item_package", row, "who pays for this gets nothing: item_ids is empty");
    }
    for (const JsonNode& row : book.RowsOf("payment").Items())
    {
        Payment product;
        product.DecodeFromJson(row);
        // With count 0, bonus 0 and package 0 the sum is below 1 and the set has 0, so the row is
        // refused; 10 coins without a package pass.
        if (product.count + product.count_bonus < 1 && emptyPackages.contains(product.item_package_id))
            refuse(
                "payment", row,
                "who pays for this gets nothing: it has neither a count of coins nor a package with goods");
        // An empty `etc` counts as an object without a pocket. Text that can't be parsed is
        // refused, just like a pocket_id without a row.
        const auto more = product.etc.empty() ? JsonNode::Object() : JsonNode::TryParse(product.etc);
        if (!more || (more->Has("pocket_id") && !book.Has("pocket", (*more)["pocket_id"].Text())))
            refuse("payment", row, "etc " + product.etc + " names no pocket");
    }
    for (const JsonNode& row : book.RowsOf("family_shop").Items())
        if (!HasGoods(row["item_ids"].Text()))
            refuse("family_shop", row, "who pays for this gets nothing: item_ids is empty");
}
}
