#pragma once

#include "platform/data/NamedEnum.h"

namespace game
{
// The names are those of the table `locale` and of the packaged files.
NAMED_ENUM(ELocaleCode, int, ko, ja, en, zh_simp, zh_trad, th);
}
