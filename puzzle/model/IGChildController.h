#pragma once

#include "puzzle/model/IGController.h"

namespace game
{
// The answers that most controllers of the rules and of the presentation give.
class IGChildController : public IGController
{
public:
    void OnSkipController() override { ClearController(); }
    void ClearController() override { StopRoutines(); }
    void FinalizeController() override {}
    void AdvanceTime(float deltaTime) override {}
    void ReadyToStartGame(const ControllerData& data = {}) override { SetActiveController(true); }
    // Nothing to do: both end at once.
    platform::Routine Co_ReadyToViewChange(ControllerData data = {}) override { co_return; }
    platform::Routine Co_PlayIntroAnimation(ControllerData data = {}) override { co_return; }
};
}
