#pragma once

#include "platform/data/NamedEnum.h"

namespace game
{
// The lobby's pages from left to right. The value is the page's place in the pager.
NAMED_ENUM(EPageType, int, NONE = -1, SHOP, BLITZ, HOME, FAMILY, RANKING);

constexpr int PAGE_COUNT = 5;

constexpr int PageIndex(EPageType page)
{
    return static_cast<int>(page);
}
}
