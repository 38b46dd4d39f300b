#include "tools/tables/Shop.h"

#include "server/statics/shop/ItemPackage.h"

namespace tables
{
using game::ServerStatics::ItemPackage;
using platform::JsonNode;
using Category = ItemPackage::EItemPackageCategory;

namespace
{
constexpr int FREE_CONTINUE = 600;

bool CostsCoins(const ItemPackage& package)
{
    const auto category = static_cast<Category>(package.category);
    return category >= Category::PASSIVE_ITEM && category <= Category::GAME_CONTINUE &&
           package.id != FREE_CONTINUE;
}
}

void CheckShop(const TableBook& book)
{
    for (const JsonNode& row : book.RowsOf("item_package").Items())
    {
        ItemPackage package;
        package.DecodeFromJson(row);
        if (CostsCoins(package) && package.cash < 1)
            throw SheetError(book.PlaceOf("item_package", row) + ": cash \"" + row["cash"].Text() +
                             "\" is no price in coins");
    }
    for (const JsonNode& row : book.RowsOf("payment").Items())
    {
        const std::string& etc = row["etc"].Text();
        const auto more = etc.empty() ? JsonNode::Object() : JsonNode::TryParse(etc);
        if (!more || (more->Has("pocket_id") && !book.Has("pocket", (*more)["pocket_id"].Text())))
            throw SheetError(book.PlaceOf("payment", row) + ": etc " + etc + " names no pocket");
    }
}
}
