#pragma once

#include "puzzle/engine/IGRuleController.h"

namespace game
{
// Gravity: blocks fall into empty cells, slide past what holds them up and go through warps. It is
// stable from the third frame in which nothing moves and no cell is reserved.
class IGMovementController : public IGRuleController
{
public:
    void ReadyToStartGame(const ControllerData& data = {}) override;
    void AdvanceTime(float deltaTime) override;
    void ClearController() override;

    // For more than two frames no block has moved, or no cell was busy.
    bool IsEmptyChangeStateIndices() const { return _isEmptyChangeStateIndices; }
    bool IsEmptyBusyTileIndices() const { return _isEmptyBusyTileIndices; }

    // Reads the values of the spawn balance anew.
    void ApplySpawnBalanceData();

private:
    bool _isEmptyChangeStateIndices = false;
    bool _isEmptyBusyTileIndices = false;
};
}
