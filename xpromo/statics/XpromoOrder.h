#pragma once

#include "framework/core/json/JsonMapping.h"
#include "xpromo/statics/StaticBase.h"

#include <string>

namespace game::CrossPromotion
{
// The place of an app in another app's list, and which of its promotions may stand there.
struct XpromoOrder final : StaticBase
{
    int id = 0;
    int src_app_id = 0;
    int dest_app_id = 0;
    std::string xpromo_id_order; // "3,4"
    int order = 0;

    JSON_FIELDS(id, src_app_id, dest_app_id, xpromo_id_order, order)
};
}
