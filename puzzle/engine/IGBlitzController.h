#pragma once

#include "puzzle/engine/IGRuleController.h"

namespace game
{
// The clock and the attacks of a game against others. On its own it does nothing; the versus mode
// has a controller of its own, which VersusPort makes.
class IGBlitzController : public IGRuleController
{
public:
    // Activates itself only in a game against others.
    void ReadyToStartGame(const ControllerData& data = {}) override {}
};
}
