#pragma once

#include "puzzle/effects/controllers/IGViewController.h"

namespace game
{
struct RequestMissionFailEffect;

// The ends of a stage.
//     clear: banner, turns become special blocks, the game sets those off, ClearGame
//     fail:  the offer to go on, then FailGame, or more turns and ContinueGame
class IGMonoMissionController : public IGViewController
{
public:
    void AdvanceTime(float deltaTime) override;
    void ClearController() override;

    // Converts no more turns, and answers how many it has not paid for.
    int StopBonusTurns();

private:
    void ProcessMissionFailEffect(const RequestMissionFailEffect& request);
    void AfterFailEffect();
    platform::Routine Co_ProcessMissionClearEffect();
    platform::Routine Co_ProcessFinishedWaitStableToBonusTime();
    platform::Routine Co_ProcessEndBonusTime();
    platform::Routine Co_WaitForEffects(int allowed);

    bool _hasBegunToConvert = false;
};
}
