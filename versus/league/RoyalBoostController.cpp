/*
 * Reads the running match to tell whether boosts apply; one failed check of the three is enough
 * for no.
 */
#include "versus/league/RoyalBoostController.h"

#include "versus/match/BlitzManager.h"

namespace game
{
bool RoyalBoostController::IsRoyalBoostEnable()
{
    const BlitzManager& match = BlitzManager::Instance();
    return match.RoyalType() == BlitzManager::EGameType::QuickMatch && match.CurrentTopic().IsValid() &&
           !match.CurrentTopic().IsTutorial();
}
}
