#pragma once

#include "framework/core/json/JsonMapping.h"
#include "xpromo/statics/StaticBase.h"

#include <string>

namespace game::CrossPromotion
{
// How often one app shows another: 0 never does.
struct AppFrequency final : StaticBase
{
    int id = 0;
    int app_id = 0;
    int target_app_id = 0;
    int value = 0;
    std::string version; // The row holds for builds that compare so with this version.
    int version_compare = 0;
    std::string banner_1; // Pictures for the shop, and for who quits.
    std::string banner_2;

    JSON_FIELDS(id, app_id, target_app_id, value, version, version_compare, banner_1, banner_2)
};
}
