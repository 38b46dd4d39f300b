#pragma once

#include "server/statics/table/Audience.h"
#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
enum class Category
{
    none,
    cash_shop,
    fam_pocket,
    open_package,
};

enum class ShopType
{
    none,
    cash,
    gen_pacakge,
    basic_package,
    day_package,
    accure_package,
    ad_package,
};

// A product that the app store sells for money.
struct Payment : StaticRow<Payment>
{
    KEY_COLUMN(int, id);
    COLUMN(std::string, market);
    COLUMN(std::string, market_item_id); // Its name in that store.
    COLUMN(int, standard_id);            // Its number in all stores.
    COLUMN(int, event_id);               // The event that must run, if above 0.
    COLUMN(int, category);               // A Category.
    COLUMN(int, shop_type);              // A ShopType.
    COLUMN(int, type);
    COLUMN(int, order);
    COLUMN(std::string, name);
    COLUMN(int, price);
    COLUMN(int, won);
    COLUMN(float, price_KR);
    COLUMN(float, price_US);
    COLUMN(int, count); // The number of coins.
    COLUMN(int, count_bonus);
    COLUMN(int, dc_count);
    COLUMN(int, bonus_percent);
    COLUMN(int, original_price);
    COLUMN(int, original_price_won);
    COLUMN(int, dc_price_percent);
    COLUMN(int, item_package_id);
    COLUMN(std::string, etc);                   // A JSON object.
    COLUMN(int, max_pay_count);                 // How often it may be bought, if above 0.
    COLUMN(std::string, max_pay_count_updated); // Purchases count from this date on.
    COLUMN(std::string, price_symbol);

    static constexpr size_t MAX_SIMPLE_COUNT = 5;
    static constexpr size_t PACKAGE_SIMPLE_COUNT = 2;
    static constexpr std::string_view OPEN_PACKAGE_ALL_MARKET_ID = "open_package_all";

    // What an offer leaves out.
    struct Checks
    {
        bool shortList = false;     // All but the few products of the compact shop.
        bool purchaseLimit = false; // Products that were bought often enough.
        bool event = false;         // Products of an event that isn't running.
    };

    bool CheckAvailability(const Audience& client) const { return client.BuysIn(market); }

    // ---- The offer, in the order in which it is shown: products that name this build's market and no other
    static RowList<Payment> GetAvailablePayment(Category category, Checks checks);
    static RowList<Payment> GetSimplePayments(const RowList<Payment>& products);
    static bool CheckEvent(int eventId);
    static bool CheckPaymentCount(const Payment& product);

    // ---- What the player has bought
    // Where the date can't be read, all purchases count.
    static int GetPaymentCountSince(int productId, std::string_view date);
    static int GetPaymentCount(int productId);
    static std::string GetLastestPaymentDate(); // Empty before the first purchase.
    static int GetPaymentValue(int productId);
    static int64_t GetTotalPaymentValue();

    // ---- Given by the interface, not used by the game
    void SetType(int newType) { type = newType; }
};
}
