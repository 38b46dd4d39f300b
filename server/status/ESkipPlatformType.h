#pragma once

#include "platform/data/NamedEnum.h"

namespace game
{
// The outside services that can be switched off. The skip list calls them by these names.
NAMED_ENUM(ESkipPlatformType, int, UNKNOWN, PLUMO, LINE, FACEBOOK, AD_TRACKER, ADS, MARKET);
}
