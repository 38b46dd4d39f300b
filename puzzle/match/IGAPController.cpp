/*
 * Keeps one tally of plays, clears and fails, shared through it().
 */
#include "puzzle/match/IGAPController.h"

#include "puzzle/model/stage/StageData.h"

namespace game
{
IGAPController& IGAPController::it()
{
    static IGAPController controller;
    return controller;
}

bool IGAPController::PossibleContinue() const
{
    // With both numbers at their initial 0 this is false.
    return _playCount < _mostPlays;
}

void IGAPController::IncreasePlayResult(bool clear)
{
    // The choice yields the counter itself, so exactly one of the two goes up.
    ++(clear ? _clearCount : _failCount);
    ++_playCount;
}

std::shared_ptr<StageData> IGAPController::GoToNextStage(bool)
{
    return nullptr;
}
}
