#pragma once

#include "puzzle/model/IGController.h"

#include <string_view>

namespace platform
{
class Camera;
}

namespace game
{
class Board;
class IGCamera;
class IGEffectController;
class IGIndexBuffer;
class IGMonoMissionController;
class IGUIController;

// The presentation of one game. It owns the effects, the HUD and the controllers that take the records of
// the rules, and ticks them in this order: effects, HUD, spawns, movement, swaps, removals, mission.
class IGMono : public IGController
{
public:
    // ---- A controller's life
    void InitializeController(IMatch3GameController* parent) override;
    void SetSharedIndexBuffer(IGIndexBuffer* buffer) { _sharedIndexBuffer = buffer; }
    // Draws the board. Receives the spawn controller's colours (const std::vector<uint8_t>*) and the
    // removal controller's projectile targets (std::vector<int>*).
    void ReadyToStartGame(const ControllerData& data = {}) override;
    void AdvanceTime(float deltaTime) override;
    void OnSkipController() override; // Still draws falling blocks.
    void ClearController() override;
    void FinalizeController() override;
    platform::Routine Co_ReadyToViewChange(ControllerData data = {}) override { co_return; }

    // ---- The intro: the HUD's, then the effects'
    platform::Routine Co_PlayIntroAnimation(ControllerData data = {}) override;
    platform::Routine Co_PlayIntroAnimationUI();
    platform::Routine Co_PlayIntroAnimationEffect();

    // ---- Asked by the root of the game
    int ActivedEffectCount() const;
    bool IsEffectStabled() const { return ActivedEffectCount() == 0; }
    // The player skips the bonus time. Answers the turns that have not become special blocks yet.
    int StopBonusTurns();

    // ---- Shared by effects, controllers and the HUD
    Board* SharedBoard() const { return _sharedBoard; } // Null between two games.
    IGEffectController& EffectController() const { return *_effectController; }
    IGUIController& UIController() const { return *_uiController; }
    IGIndexBuffer& SharedIndexBuffer() const { return *_sharedIndexBuffer; }
    const std::vector<uint8_t>& NormalBlockSpawnValues() const { return *_normalBlockSpawnValues; }
    std::vector<int>& ProjectileUsedList() const { return *_projectileUsedList; }
    // The cells that notes and bubbles are flying to.
    std::vector<int>& SpawnTileObjectUsedList() { return _spawnTileObjectUsedList; }
    platform::Camera* FindCamera(std::string_view sortingLayer) const;

    // The blocks tremble while a game is about to end.
    void ChangeBlockObjectDangerIdle(bool isDanger);

private:
    template <class T>
    T& AddController();
    void GiveCameraToHud();

    Board* _sharedBoard = nullptr;
    IGIndexBuffer* _sharedIndexBuffer = nullptr;
    const std::vector<uint8_t>* _normalBlockSpawnValues = nullptr;
    std::vector<int>* _projectileUsedList = nullptr;
    std::vector<int> _spawnTileObjectUsedList;

    std::vector<platform::Ref<IGCamera>> _monoCameras;
    IGEffectController* _effectController = nullptr;
    IGUIController* _uiController = nullptr;
    IGMonoMissionController* _missionController = nullptr;
    std::vector<IGController*> _controllers;
    std::vector<IGController*> _controllersToSkip;
};
}
