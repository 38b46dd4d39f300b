#pragma once

#include "platform/data/NamedEnum.h"

namespace game
{
// How far a build is from the players; SERVICE is the one in the store.
NAMED_ENUM(EDeploy, int, DEV, DEV_STABLE, STAGE, SERVICE);
NAMED_ENUM(EPlatformType, int, Unknown = -1, Editor, iOS, Android);
}
