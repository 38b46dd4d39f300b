#pragma once

#include "platform/data/NamedEnum.h"

namespace game
{
// The grades of the versus league.
NAMED_ENUM(ERoyalGrade, int, None, eBronze1, eBronze2, eBronze3, eSilver1, eSilver2, eSilver3, eGold1, eGold2,
           eGold3, ePurple1, ePurple2, ePurple3, eRed1, eRed2, eRed3, eWingBronze, eWingSilver, eWingGold,
           eCrownBronze = 997, eCrownSilver, eCrownGold);
}
