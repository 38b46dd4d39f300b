#pragma once

#include "framework/core/json/JsonMapping.h"
#include "xpromo/statics/StaticBase.h"

#include <string>

namespace game::CrossPromotion::Static
{
// A value that the server can tune.
struct Systems final : StaticBase
{
    std::string key;
    std::string value;

    // 0 for what is no such number.
    int intValue() const;

    JSON_FIELDS(key, value)

    // ---- Given by the interface, not used by the game
    float floatValue() const;
    double doubleValue() const;
};
}

namespace game::CrossPromotion::CSystemID
{
inline constexpr std::string_view exclude_dup_tutorial = "exclude_dup_tutorial";
inline constexpr std::string_view daily_cp_expire_day = "daily_cp_expire_day";
inline constexpr std::string_view promo_count_by_weight = "promo_count_by_weight";
inline constexpr std::string_view promo_count_by_order = "promo_count_by_order";
inline constexpr std::string_view enable_get_all_user_promo_v2 = "enable_get_all_user_promo_v2";
}
