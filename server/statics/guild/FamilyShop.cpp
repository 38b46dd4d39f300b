/*
 * Draws the guild shop's offer. GetAvailableShopData picks a currency for each slot and passes it
 * to GetShopDataByAttr, which narrows the slot's pocket to goods costing that currency; one of
 * these joins the offer. The offer can be shorter than the slot list, so its positions don't tell
 * the slots.
 */
#include "server/statics/guild/FamilyShop.h"

#include "framework/core/math/QELMath.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "platform/time/PhoneTime.h"
#include "server/statics/Statics.h"

namespace game::ServerStatics
{
namespace
{
constexpr int SPARE_GOODS = 1;
}

RowList<FamilyShop> FamilyShop::GetAvailableShopData(const RowList<FamilyShopSlotData>& slots)
{
    using QelExtensionMethod::ToDouble;
    // One stream for both draws: two from the same seed would tie the goods to the currency.
    platform::Generator generator(platform::PhoneTime::Now().Utc().Millisecond());
    RowList<FamilyShop> offer;
    for (const auto& slot : slots)
    {
        if (!slot)
            continue;
        // The first weight belongs to CP: "7:3" weighs CP with 7 and coin with 3. A slot with
        // fewer than two weights is left out.
        const auto weights = StringHelper::Split(slot->cost_type_rate, ':');
        if (weights.size() < 2)
            continue;
        const auto currency = QELMath::GetWeightedRandom<EFamShopAttr>(
            {{EFamShopAttr::CP, ToDouble(weights[0])}, {EFamShopAttr::coin, ToDouble(weights[1])}},
            generator);
        if (const auto goods = GetShopDataByAttr(currency, *slot); !goods.empty())
            offer.push_back(goods[generator.Range(0, static_cast<int>(goods.size()))]);
    }
    return offer;
}

RowList<FamilyShop> FamilyShop::GetShopDataByAttr(EFamShopAttr currency, const FamilyShopSlotData& slot)
{
    const auto& table = Statics::Instance().family_shop;
    RowList<FamilyShop> goods;
    for (const std::string_view listed : StringHelper::Split(slot.item_pocket, ','))
    {
        // An id listed twice takes two places in the draw.
        const auto row = table.Find(QelExtensionMethod::ToInt(listed));
        if (row && row->ParsedCost().reward_type == static_cast<int>(currency))
            goods.push_back(row);
    }
    // The spare goods are added whatever currency they cost.
    if (goods.empty() && table.Contains(SPARE_GOODS))
        goods.push_back(table.Find(SPARE_GOODS));
    return goods;
}
}
