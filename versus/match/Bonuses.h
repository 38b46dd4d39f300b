#pragma once

#include "versus/league/RoyalTalent.h"
#include "versus/league/boosts/RoyalBoost.h"

namespace game
{
using ETalentType = RoyalTalent::ETalentType;
using EBoostType = RoyalBoost::EBoostType;

// What the player's talent of that type adds; 0 for one that he hasn't trained.
float TalentBonus(ETalentType type);
// What his boost adds; 0 where boosts don't apply.
float BoostBonus(EBoostType type);
}
