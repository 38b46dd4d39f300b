#pragma once

#include "platform/data/NamedEnum.h"

namespace game
{
// The popups that can wait for the player's next arrival on the home page.
NAMED_ENUM(EEventPopup, int, FAM_CHEST, STAR_COLLECTOR, WINNINGSTREAK, EVENT_ATTEND, OPEN_PACKAGE, APP_REVIEW,
           RECOMMEND_POINT_EVENT, ROYAL_SKILL, TOVELA_STAGE);
}
