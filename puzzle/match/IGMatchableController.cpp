#include "puzzle/match/IGMatchableController.h"

namespace game
{
bool IGMatchableController::IsStabled() const
{
    return true;
}

platform::Routine IGMatchableController::Co_Shuffle(bool)
{
    co_return;
}
}
