#pragma once

#include "puzzle/engine/IGRuleController.h"
#include "puzzle/model/Rectangle.h"

#include <cstdint>
#include <vector>

namespace game
{
class BlockObject;

// Gravity. Every frame each empty cell looks upwards for the block that can fall into it, and that
// block moves on by one cell. What can't be fed from above is filled from the sides. Blocks dive
// through warps and pass over ghosts, which stay where they are.
//
// It is stable from the third frame in which nothing moves and no cell is reserved.
class IGMovementController : public IGRuleController
{
public:
    void ReadyToStartGame(const ControllerData& data = {}) override;
    void AdvanceTime(float deltaTime) override;
    void ClearController() override;

    // True if for more than two frames no block has moved, or no cell was busy.
    bool IsEmptyChangeStateIndices() const { return _emptyChangeStateFrameCount > QUIET_FRAMES; }
    bool IsEmptyBusyTileIndices() const { return _emptyBusyTileFrameCount > QUIET_FRAMES; }

    // Reads the values of the spawn balance anew.
    void ApplySpawnBalanceData();

private:
    static constexpr int QUIET_FRAMES = 2;

    // Gives the blocks that leave spawners two colours by a pattern, for so many rounds a game.
    struct SpawnBalance
    {
        int Count = 0;
        int Probability = 0; // The chance that a special block starts a round, in percent.
        std::vector<uint8_t> SpawnedType;
    };

    // ---- One frame of an area: IGMovementController.cpp
    void MoveBlocks(const Rectangle& area);
    void AddUpdateTransformTileObjects(const Rectangle& area);
    void CheckReadyTileObjects();
    void UpdateMovingTileObjects();
    void UpdateMoveCompleteTileObjects(const Rectangle& area);
    void UpdateStabled();

    bool ProcessToReady(BlockObject* block, int dstWorldIndex, int srcWorldIndex = -1, bool isWarp = false);
    void ProcessToMoving(BlockObject& block);
    void KeepUpWithLast(BlockObject& block) const;
    void MoveTo(BlockObject& block, int index);
    void EnterWarp(BlockObject& block);
    void StartMoving(BlockObject& block);
    bool CanMoveOn(int index, int below) const;

    // ---- Which block moves where: MovementFeed.cpp. What feeds a cell answers the row to go on with.
    void FindEmptyTiles(const Rectangle& area);
    int FeedFromAbove(int empty);
    int FeedWith(BlockObject& found, int empty);
    int CheckExceptional(int empty);
    void ProcessCheckTopSideIndices(int empty, int endRow);
    void CheckTopSideTileIndices();
    bool IsFedFromAbove(int index) const;
    bool FillFromSide(int index);
    int SkipChain(const std::vector<int>& indices, int position) const;

    bool IsSolid(int index) const;        // No block can be in the cell.
    bool InterruptsMove(int index) const; // No block can fall through the cell.
    bool IsSpawner(int index) const;
    int FindWarpEntry(int exit) const; // -1 for none
    bool IsWarpFed(int entry) const;
    int FindWarpExit(int entry) const; // Gives -1 if there is none, or it is taken.

    // ---- MovementBalance.cpp
    void UpdateSpawnBalance();
    void InitSpawnBalanceData();
    void GenerateSpawnBlockType();
    void BalanceSpawnedBlock(BlockObject& block, int srcWorldIndex);

    Board* _board = nullptr; // The board of the running frame.

    // Frames in a row without any, counted up to the first that is quiet enough.
    int _emptyChangeStateFrameCount = 0;
    int _emptyBusyTileFrameCount = 0;

    // The cells of this frame, by what happens there.
    std::vector<int> _busyTileIndices;
    std::vector<int> _changedStateIndices; // The block moves, is about to or is being swapped.
    std::vector<int> _readyIndices;        // The block starts to move, in this order.
    std::vector<int> _updateTransformIndices;
    // Listed by column. These are to be filled from the side.
    std::vector<std::vector<int>> _checkTopSideIndices;

    SpawnBalance _spawnBalance;
    int _spawnBalanceCount = 0;  // The rounds that are over.
    int _spawnBlockFixCount = 0; // The place of the next colour in the pattern.
    bool _isSpawnBalanceActive = false;
};
}
