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

    // Reserves both cells until the end of the move. A move that isn't allowed is ignored and costs nothing.
    void SwapBlockObjects(int prevIndex, int currIndex);

private:
    // Once the blocks are exchanged, each index of a SwapInfo names its block's new cell.
    void UpdateSwapStartTileObjects(SwapInfo info);
    void UpdateSwapReturnTileObjects(const SwapInfo& info);
    void CheckSwapReturnObjects();
    void CheckSwapIdleObjects();
    bool CheckSpecialBlockSwap(const SwapInfo& info);

    bool IsSwappable(int index, const BlockObject* block) const;
    void StartSwap(int prevIndex, int currIndex); // Reserves both cells and has the view show it.
    bool IsPainted(int index) const;
    bool SetOff(const BlockObject& special, BlockObject* other, int otherIndex);
    void Free(BlockObject* block, int index);
    void FreeSparedByBall();
    void ReturnBlocks(const SwapInfo& info);
    void CheckGoToGoalBlockAtGoal(const BlockObject* block);
    void CheckBombExplosion(const BlockObject* block);

    std::vector<SwapInfo> _started;          // Exchanged in this frame.
    std::vector<SwapInfo> _idle;             // Exchanged in the last frame. Matches have taken effect since.
    std::vector<BlockObject*> _awaitingBall; // Swapped with a mirror ball in the last frame.
};
}
