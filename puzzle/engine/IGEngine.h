#pragma once

#include "puzzle/model/Board.h"
#include "puzzle/model/IGController.h"
#include "puzzle/model/kinds/PieceKind.h"
#include "puzzle/model/store/Entity.h"
#include "puzzle/view/IGResources.h"

#include <memory>
#include <vector>

namespace platform
{
class Camera;
}

namespace game
{
class IGAfterStableTileController;
class IGAutoPlayController;
class IGBGTileMaker;
class IGBlitzController;
class IGCamera;
class IGIndexBuffer;
class IGMatchableController;
class IGMatchController;
class IGMissionController;
class IGMovementController;
class IGPaintTileController;
class IGRemoveController;
class IGSkillController;
class IGSpawnController;
class IGSwapController;
class IGTouchController;
struct TriggerChangeViewData;
struct ViewData;

// The rules of one game. It owns the board and the controllers that play on it, and ticks the active
// ones every frame in the order in which they were made. It talks to the view through event records.
// Its scene object is the parent of every piece on the board.
class IGEngine : public IGController
{
public:
    // ---- A controller's life
    void InitializeController(IMatch3GameController* parent) override;
    void ReadyToStartGame(const ControllerData& data = {}) override;
    void StartEngine();
    void AdvanceTime(float deltaTime) override;
    void OnSkipController() override; // Gravity and spawning go on.
    void ClearController() override;
    void FinalizeController() override;
    // Changes to the view that the first element names (a shared TriggerChangeViewData).
    platform::Routine Co_ReadyToViewChange(ControllerData data = {}) override;
    // Moves the board along the stage's intro path, if it has one.
    platform::Routine Co_PlayIntroAnimation(ControllerData data = {}) override;

    // Puts touches, matches and the search for moves to sleep, or wakes them.
    void SetSleepControllers(bool asleep);
    void SetAllControllersActive(bool active);

    // ---- Shared by all controllers
    Board* SharedBoard() const { return _sharedBoard.get(); }
    Board* CreatedBoard() const
    {
        return _sharedBoard && _sharedBoard->IsCreated() ? SharedBoard() : nullptr;
    }
    IGIndexBuffer* SharedIndexBuffer() const { return _sharedIndexBuffer; }
    void SetSharedIndexBuffer(IGIndexBuffer* buffer) { _sharedIndexBuffer = buffer; }
    platform::Camera* Camera() const; // Null without a picture.
    virtual void RefreshPosition();   // Moves the whole board to the window's place in the view.

    // ---- The board
    void InitalizeTileObjects();
    // Put a new piece on the cell of their layer; none for the type 0.
    TileObject* Initalize(int layer, int index, PieceKind kind);
    TileObject* InitalizeBlock(int index, PieceKind kind);
    TileObject* InitalizeBoard(int i, PieceKind kind) { return Initalize(ETileObjectAttr::BOARD, i, kind); }
    TileObject* InitalizeObstacle(int i, PieceKind kind)
    {
        return Initalize(ETileObjectAttr::OBSTACLE, i, kind);
    }
    TileObject* InitalizeTrigger(int i, PieceKind kind)
    {
        return Initalize(ETileObjectAttr::TRIGGER, i, kind);
    }
    TileObject* InitalizeBoundary(int i, PieceKind kind)
    {
        return Initalize(ETileObjectAttr::BOUNDARY, i, kind);
    }
    // A new piece for the cell. The caller puts it on the board.
    template <class T>
    T& CreateTileObject(const IGResources& resources, int index, uint8_t type, uint8_t typeValue,
                        uint8_t subType = 0, uint8_t subTypeValue = 0)
    {
        return static_cast<T&>(MakeTileObject(resources, index, type, typeValue, subType, subTypeValue));
    }
    // Blocks that the stage leaves to chance become normal ones of a colour in play.
    uint8_t PlayedBlockType(uint8_t type, uint8_t& typeValue) const;
    void SwapTileObjects(int layer, int prevIndex, int currIndex); // Either cell may be empty.
    // Does a wall stand between two neighbours? Corner to corner, both ways around must be closed.
    bool IsBlockedBoundary(int from, int to) const;
    bool IntersectBoundary(int from, int to) const; // Checks one straight step.

    // ---- The controllers, in the order in which they are ticked
    IGBGTileMaker* TileBGController() const { return _tileBGController; }
    IGSpawnController* SpawnController() const { return _spawnController; }
    IGRemoveController* RemoveController() const { return _removeController; }
    IGTouchController* TouchController() const { return _touchController; }
    IGMovementController* MovementController() const { return _movementController; }
    IGMissionController* MissionController() const { return _missionController; }
    IGSwapController* SwapController() const { return _swapController; }
    IGSkillController* SkillController() const { return _skillController; }
    IGMatchController* MatchController() const { return _matchController; }
    IGMatchableController* MatchableController() const { return _matchableController; }
    IGBlitzController* BlitzController() const { return _blitzController; }
    IGPaintTileController* PaintTileController() const { return _paintTileController; }
    IGAfterStableTileController* AfterStableTileController() const { return _afterStableTileController; }
    // Exists only in test scenes.
    IGAutoPlayController* AutoPlayController() const { return _autoPlayController; }

    // ---- Given by the interface, not used by the game
    TileObject* InitalizeRoad(int i, PieceKind kind) { return Initalize(ETileObjectAttr::ROAD, i, kind); }
    int GetRemainObjectCount() const; // What the mission still asks for.

private:
    template <class T>
    void AddController(T*& controller);
    void CheckIntroStageExtraData();

    // EngineBoard.cpp, EngineView.cpp
    TileObject& MakeTileObject(const IGResources& resources, int index, uint8_t type, uint8_t typeValue,
                               uint8_t subType, uint8_t subTypeValue);
    void ShareBoard(std::shared_ptr<Board> board);
    void DropBoardRecord();
    static Tile MakeTile(const ViewData& view, int index);
    void ReplaceTileObjects(const ViewData& previous);
    void MergeTileObjects(const ViewData& view);
    void ReadyControllersAgain(bool keepsGround); // Called after a change of the view.

    std::vector<IGController*> _controllers;
    std::vector<IGController*> _controllersToSleep;
    std::shared_ptr<Board> _sharedBoard;
    Entity _sharedBoardEntity = Entity::Null;
    IGIndexBuffer* _sharedIndexBuffer = nullptr;
    platform::OptionalRef<IGCamera> _engineCamera;

    IGBGTileMaker* _tileBGController = nullptr;
    IGSpawnController* _spawnController = nullptr;
    IGRemoveController* _removeController = nullptr;
    IGTouchController* _touchController = nullptr;
    IGMovementController* _movementController = nullptr;
    IGMissionController* _missionController = nullptr;
    IGSwapController* _swapController = nullptr;
    IGSkillController* _skillController = nullptr;
    IGMatchController* _matchController = nullptr;
    IGMatchableController* _matchableController = nullptr;
    IGBlitzController* _blitzController = nullptr;
    IGPaintTileController* _paintTileController = nullptr;
    IGAfterStableTileController* _afterStableTileController = nullptr;
    IGAutoPlayController* _autoPlayController = nullptr;
};
}
