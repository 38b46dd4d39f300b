#pragma once

#include "puzzle/model/IGController.h"

namespace game
{
class Board;
class IGEffectController;
class IGMono;

// The base of IGMono's controllers: what all of them need of it, and the answers that most of them give.
// They never call the rules; they take records (ConsumeRecords), and answer with records.
class IGViewController : public IGController
{
public:
    void InitializeController(IMatch3GameController* parent) override;
    void OnSkipController() override { ClearController(); }
    void ClearController() override { StopRoutines(); }
    void FinalizeController() override {}
    void AdvanceTime(float deltaTime) override {}
    void ReadyToStartGame(const ControllerData& data = {}) override { SetActiveController(true); }
    // Nothing to do: both end at once.
    platform::Routine Co_ReadyToViewChange(ControllerData data = {}) override { co_return; }
    platform::Routine Co_PlayIntroAnimation(ControllerData data = {}) override { co_return; }

protected:
    IGMono& Mono() const { return *_mono; }
    IGEffectController& Effects() const;
    // None until a stage is ready, and when its board has no tiles.
    Board* CreatedBoard() const;

private:
    IGMono* _mono = nullptr;
};
}
