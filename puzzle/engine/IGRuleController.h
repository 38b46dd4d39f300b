#pragma once

#include "puzzle/model/IGController.h"

namespace game
{
class Board;
class IGEngine;
class IGIndexBuffer;

// The base of the engine's controllers: what all of them need of the engine, and the answers that
// most of them give.
class IGRuleController : public IGController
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
    IGEngine& Engine() const { return *_engine; }
    // None until a stage is ready, and when its board has no tiles.
    Board* CreatedBoard() const;
    IGIndexBuffer& IndexBuffer() const;

private:
    IGEngine* _engine = nullptr;
};
}
