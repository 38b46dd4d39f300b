/*
 * Stores paid orders in the user config's file, with one entry for each buyer and product. The
 * entry is the first order of its row and carries the receipts of those behind it. Keep adds to
 * the end, Forget moves the row up, and NoteFirstTry records the purchase count that IsCredited
 * compares with later. Changes are saved to the file at once.
 */
#include "shell/shop/OwedOrder.h"

#include "account/profile/PlayersOwn.h"
#include "framework/core/files/UserConfig.h"
#include "server/statics/shop/Payment.h"

namespace game
{
namespace
{
std::string PrefixOf(std::string_view buyer)
{
    // The last underscore matters: All searches by this prefix, and without it player 42 would
    // also get the orders of player 421.
    return platform::Format("OWED_ORDER_{0}_", buyer);
}

std::string KeyOf(std::string_view buyer, int productId)
{
    return PrefixOf(buyer) + std::to_string(productId);
}

std::string OwnKeyOf(int productId)
{
    return KeyOf(PlayersOwnId(), productId);
}

std::optional<OwedOrder> FirstUnder(const std::string& key)
{
    const FileMapStore& file = UserConfig::Instance().Store();
    return file.HasMap() && file.Map().Has<OwedOrder>(key) ? std::optional(file.Map().Get<OwedOrder>(key))
                                                           : std::nullopt;
}

void SaveFirst(const std::string& key, const OwedOrder& order)
{
    FileMapStore& file = UserConfig::Instance().Store();
    file.Map().Set(key, order);
    file.Save();
}
}

std::vector<OwedOrder> OwedOrder::All()
{
    const FileMapStore& file = UserConfig::Instance().Store();
    const auto stored = file.HasMap() ? file.Map().GetDictionary<OwedOrder>() : std::nullopt;
    const std::string own = PrefixOf(PlayersOwnId());
    std::vector<OwedOrder> orders;
    if (stored)
        for (const auto& [key, order] : *stored)
            if (key.starts_with(own))
                orders.push_back(order);
    return orders;
}

std::optional<OwedOrder> OwedOrder::Find(int productId)
{
    return FirstUnder(OwnKeyOf(productId));
}

void OwedOrder::Keep(std::string_view buyer) const
{
    const std::string key = KeyOf(buyer, productId);
    std::optional<OwedOrder> first = FirstUnder(key);
    // Only the receipt joins the row. The first order keeps its noted count, which a retry still
    // needs.
    if (first)
        first->later.push_back(receipt);
    SaveFirst(key, first.value_or(*this));
}

void OwedOrder::Forget() const
{
    const std::string key = OwnKeyOf(productId);
    const std::optional<OwedOrder> first = FirstUnder(key); // More may have come behind it since.
    if (first && !first->later.empty())
    {
        const auto next = first->later.begin();
        // A row A, B, C becomes B, C. The noted count is left out, so B starts as NOT_TRIED and
        // notes its own before its credit.
        return SaveFirst(key, {.receipt = *next,
                               .productId = productId,
                               .name = name,
                               .later = {next + 1, first->later.end()}});
    }
    FileMapStore& file = UserConfig::Instance().Store();
    file.Map().Remove<OwedOrder>(key);
    file.Save();
}

bool OwedOrder::IsCredited() const
{
    // With 2 noted, a count of 3 means that the credit went through, and 2 that it didn't. An
    // order never tried is never taken for credited.
    return boughtBefore != NOT_TRIED && ServerStatics::Payment::GetPaymentCount(productId) > boughtBefore;
}

void OwedOrder::NoteFirstTry()
{
    // A retry must keep the first count. If a credit raised it from 2 to 3 without an answer,
    // noting 3 now would hide that and the order would be credited again.
    if (boughtBefore != NOT_TRIED)
        return;
    boughtBefore = ServerStatics::Payment::GetPaymentCount(productId);
    SaveFirst(OwnKeyOf(productId), *this);
}
}
