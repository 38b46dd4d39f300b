#pragma once

#include "puzzle/engine/IGRuleController.h"

namespace game
{
// Searches for the moves that the player has, for hints, and shuffles the board when there are none.
// It is stable while no search and no shuffle is pending.
class IGMatchableController : public IGRuleController
{
public:
    bool IsStabled() const override;

    // Shuffles the blocks, shows it and waits until they have moved.
    platform::Routine Co_Shuffle(bool useSkill);
};
}
