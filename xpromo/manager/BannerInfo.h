#pragma once

#include "platform/data/NamedEnum.h"

#include <string>

namespace game::CrossPromotion
{
// What a banner shows of another app.
struct BannerInfo
{
    NAMED_MEMBER_ENUM(Position, int, NONE, SHOP, POPUP_QUIT);

    Position position = Position::NONE;
    int promo_id = 0; // -1 when the app has no promotion to show.
    int app_id = 0;
    std::string banner_img_url{};
    std::string app_name;
};
}
