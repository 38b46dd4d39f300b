#pragma once

#include "platform/data/NamedEnum.h"

namespace game
{
// What greets the player on the home page after the story and its guides, in this order.
NAMED_ENUM(EEventPopup, int, FAM_CHEST, STAR_COLLECTOR, WINNINGSTREAK, EVENT_ATTEND, OPEN_PACKAGE, APP_REVIEW,
           RECOMMEND_POINT_EVENT, ROYAL_SKILL, TOVELA_STAGE);

constexpr int OrderOf(EEventPopup popup)
{
    return 200 + static_cast<int>(popup);
}
}
