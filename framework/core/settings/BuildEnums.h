#pragma once

#include "platform/data/NamedEnum.h"

namespace game
{
// How far a build is from the players; SERVICE is the one in the store.
NAMED_ENUM(EDeploy, int, DEV, DEV_STABLE, STAGE, SERVICE);
// Numbered as the servers do; QelPaymentSettings::MARKET counts another way.
NAMED_ENUM(EMarket, int, NONE, google, apple, onestore, galaxy);
NAMED_ENUM(EOSKey, int, a, i, e);
NAMED_ENUM(EPlatformType, int, Unknown = -1, Editor, iOS, Android);
NAMED_ENUM(EBuildGroup, int, KR, JP, GLOBAL, EU, US);

// Where a version stands, seen from the client's.
// Given by the interface, not used by the game.
struct EVersion
{
    static constexpr int HIGHER_THAN = -1;
    static constexpr int SAME = 0;
    static constexpr int LOWER_THAN = 1;
};
}
