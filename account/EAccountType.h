#pragma once

#include "platform/data/NamedEnum.h"

namespace game
{
// QEL_GUEST is known by his device alone; PLUMO_GUEST is a guest of the host platform.
NAMED_ENUM(EAccountType, int, NONE, QEL_GUEST, PLUMO, PLUMO_GUEST, LINE, FACEBOOK, APPLE_LOGIN);
}
