#pragma once

#include "puzzle/engine/IGRuleController.h"

namespace game
{
// Finds the matches on the board and posts a MatchInfo for each.
class IGMatchController : public IGRuleController
{
};
}
