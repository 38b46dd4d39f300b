#pragma once

#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// Goods that come together: with a product of the store, or for coins.
struct ItemPackage : StaticRow<ItemPackage>
{
    KEY_COLUMN(int, id);
    COLUMN(std::string, name);          // A locale key.
    COLUMN(std::string, resource_name); // The clip of its cell in the shop.
    COLUMN(int, category);              // An EItemPackageCategory.
    COLUMN(int, type);
    COLUMN(int, order);
    COLUMN(std::string, tag); // Its badge.
    COLUMN(std::string, item_ids);
    COLUMN(std::string, family_item_ids); // An item whose value is the guild points in it.
    COLUMN(int, event_id);
    COLUMN(int, cash); // The price in coins.
    COLUMN(int, coin);
    COLUMN(int, dc_original);
    COLUMN(int, dc_percent);
    COLUMN(std::string, country);
    COLUMN(std::string, desc);
    COLUMN(std::string, condition_value);
    COLUMN(int, available_time);
    COLUMN(int, available_count);
    COLUMN(std::string, started);
    COLUMN(std::string, ended);
    COLUMN(std::string, google_c_ver);
    COLUMN(int, google_chk);
    COLUMN(std::string, ios_c_ver);
    COLUMN(int, ios_chk);
    COLUMN(int, chk);

    static constexpr std::string_view TAG_N = "n";     // No badge.
    static constexpr std::string_view TAB_E_C = "e_c"; // Popular.
    static constexpr std::string_view TAG_E_L = "e_l"; // Best.

    enum class EItemPackageCategory
    {
        NONE,
        CASH_SHOP,
        SPECIAL_SHOP,
        PASSIVE_ITEM,
        ACTIVE_ITEM,
        HEART_SHOP,
        GAME_CONTINUE,
        FAIL_PASSIVE_ITEM,
        FAIL_ITEM_OFFER,
        MESSAGE_BOX_OFFER,
        RESULT,
    };
};
}
