#pragma once

#include "puzzle/engine/IGRuleController.h"
#include "puzzle/model/records/Swap.h"

#include <vector>

namespace game
{
class BlockObject;

// Turns a drag between two neighbouring cells into a move: exchanges their blocks once the view has
// shown it, sets off special blocks, and takes the move back when nothing came of it. Whether the
// blocks match is found out by others; here they are then being destroyed.
class IGSwapController : public IGRuleController
{
public:
    void ReadyToStartGame(const ControllerData& data = {}) override;
    void AdvanceTime(float deltaTime) override;
    void ClearController() override;

    // A move that isn't allowed is ignored and costs nothing.
    void SwapBlockObjects(int prevIndex, int currIndex);

private:
    bool CanLeave(int index, const BlockObject* block) const;
    void LiftBlock(BlockObject& block, float depth);
    void UpdateSwapStartTileObjects(SwapInfo info);
    void UpdateSwapReturnTileObjects(const SwapInfo& info);
    void CheckSwapReturnObjects();
    void CheckSwapIdleObjects();
    bool CheckSpecialBlockSwap(const SwapInfo& info);
    bool SetOff(BlockObject& special, BlockObject* other, int otherIndex);
    void ReturnSwap(const SwapInfo& info);
    void Settle(BlockObject* block, int index);
    void CheckGoToGoalBlockAtGoal(const BlockObject* block);
    void CheckBombExplosion(BlockObject* block);

    // Exchanged on the board; each index names its block's new cell.
    std::vector<SwapInfo> _exchanged; // special blocks are still to be set off
    std::vector<SwapInfo> _idle;      // matches have one frame to take effect
};
}
