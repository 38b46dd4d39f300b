#pragma once

#include "platform/data/NamedEnum.h"

namespace game::QelAccount
{
// What the player says when the account that he links belongs to another player: go on as that one, or not.
NAMED_ENUM(EDiffPIDChoice, int32_t, NONE, DIFF_PID_CONTINUE, DIFF_PID_CANCELED);
}
