#pragma once

#include "framework/core/json/JsonMapping.h"
#include "xpromo/statics/StaticBase.h"

#include <string>

namespace game::CrossPromotion
{
// The picture of a promotion, or of a special offer, at one position.
struct Banner final : StaticBase
{
    int id = 0;
    int promo_id = 0;
    int position = 0; // A BannerInfo::Position.
    std::string url;
    int sp_offer_id = 0; // 0 for none

    JSON_FIELDS(id, promo_id, position, url, sp_offer_id)
};
}
