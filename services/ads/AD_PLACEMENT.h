#pragma once

#include "platform/data/NamedEnum.h"

namespace game
{
// The places that offer ads, as the table `advertisement` numbers them.
NAMED_ENUM(AD_PLACEMENT, int, UNKNOWN, POPUP_HEART_LACK, POPUP_MAIL_COIN, POPUP_GAME_START_EQUIP_PLUS_MOVE,
           POPUP_GAME_START_FREE_HEART, POPUP_ATTENDANCE, POPUP_SHOP, POPUP_TIME_MISSION, RORAL_BOX_UNLOCK);
}
