#pragma once

#include "puzzle/effects/controllers/IGViewController.h"

namespace game
{
class BlockObject;

// Watches the state of every block, and tells its look when it starts, falls and lands.
class IGMonoMovementController : public IGViewController
{
public:
    void AdvanceTime(float deltaTime) override;

private:
    void DrawBlocks(const Board& board);
    void DrawStart(BlockObject& block);
    static void DrawEnd(BlockObject& block);
    void OnDrawObstacleToUpdateTransformBlock(const BlockObject& block);
    static void PlayStarBlocks(const Board& board);
    static void PlayRocketBoxes(const Board& board);
};
}
