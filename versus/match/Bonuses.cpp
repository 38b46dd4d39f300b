/*
 * Reads what the player's talents and boosts add to a match, giving 0 for a talent that is absent
 * or at level 0 and for disabled boosts.
 */
#include "versus/match/Bonuses.h"

#include "versus/league/RoyalTalentController.h"
#include "versus/league/boosts/RoyalBoostController.h"
#include "versus/match/BlitzManager.h"

namespace game
{
float TalentBonus(ETalentType type)
{
    const RoyalTalent* talent = RoyalTalentController::MyTalent(type);
    return talent && talent->level > 0 ? talent->value : 0;
}

float BoostBonus(EBoostType type)
{
    return BlitzManager::Instance().IsRoyalBoostEnable()
               ? RoyalBoostController::GetController().GetCurrentBoostValue(type)
               : 0;
}
}
