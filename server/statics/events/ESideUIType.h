#pragma once

#include "platform/data/NamedEnum.h"

namespace game
{
// The icons at the sides of the home screen.
NAMED_ENUM(ESideUIType, int, WINNINGSTREAK, ATTEND, STAR_COLLECTOR, FAM_CHEST, OPENPACKAGE, TOPLEAGUE,
           EVENT_ATTEND, EVENT_RECOMMEND_POINT, TOVELA_STAGE, ALL);
}
