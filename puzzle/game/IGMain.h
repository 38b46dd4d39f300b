#pragma once

#include "platform/data/JsonNode.h"
#include "platform/draw/pictures/Texture.h"
#include "puzzle/engine/touch/IGTouchController.h"
#include "puzzle/model/IGController.h"
#include "puzzle/model/store/IGIndexBuffer.h"

#include <functional>
#include <memory>
#include <optional>
#include <vector>

namespace platform
{
class Camera;
}

namespace game
{
class CoroutineQueueInvoker;
class IGEngine;
class IGMono;
class IGMonoBG;
class IGUIController;
class TileObject;
struct CreateBonusCoinEffect;
struct StageData;

// The root of one game: rules, presentation and background. It ticks them and acts on the records that
// end a game or change its course. Whoever plays a stage calls, in this order:
//
//     main.Initialize();                    // once
//     main.ClearController();
//     main.SetStageData(stage, number);
//     main.ReadyToStartGame();
//     main.Show();
//     main.SetPassiveItems(items);
//     main.SetInputSpecialBlocks(blocks);
//     main.StartGame();
//
// Its life and its frame are in IGMain.cpp, the start of a game in MainStart.cpp and MainVersus.cpp, the
// ends in MainEnds.cpp, MainClear.cpp and MainBonusTime.cpp. What test scenes do otherwise is in
// puzzle/autoplay/MainTests.cpp.
class IGMain : public platform::Behaviour, public IMatch3GameController
{
public:
    // Engine, presentation and, if there is one, background stand below its scene object.
    void Initialize();
    void InitializeController(IMatch3GameController* parent) override; // Throws, because it has no parent.
    void Show();
    void Hide();
    virtual void SetStageData(std::shared_ptr<StageData> stage, int stageNumber);
    // Objects of item ids, and of counts by special block or item id. Absent nodes add nothing.
    void SetPassiveItems(const platform::JsonNode& items);
    void SetInputSpecialBlocks(const platform::JsonNode& blocks);
    void SetInGameBackground(const platform::Texture& picture);
    void ReadyToStartGame();
    void StartGame();
    void ClearController() override;
    void ClearBoard(); // Like ClearController, but the game's data and its result stay.
    void FinalizeController() override;

    bool IsActivated() const override { return _isActivated; }
    void SetActiveController(bool active) { _isActivated = active; }
    void AdvanceTime(float deltaTime) override;
    void OnFrame() override;
    void OnFocus(bool gained) override;

    IGEngine& Engine() const { return *_engine; }
    IGUIController& UIController() const;
    platform::Camera* MainCamera() const;
    platform::Camera* GetCamera(std::string_view sortingLayer) const; // Null without a picture.

    // Called at each end of a game in the stage test scene.
    void SetCallback(std::function<void()> callback) { _callback = std::move(callback); }

    // ---- For tutorial scripts: MainTutorial.cpp
    static IGMain* Current(); // The last one that was initialised, if it still exists.
    TileObject* ToLuaGetTileObject(uint32_t layer, int index) const; // Only the layer's low byte counts.
    // This frame's touches, or none.
    std::optional<std::vector<IGTouchController::TouchResultData>> ToLuaGetTouchData();
    void ToLuaSendTouchControllerToSwap(int from, int to);
    void ToLuaSendTouchControllerToTouch(int index);
    void ToLuaSetActiveTouchController(bool active);
    void ToLuaSetActiveMatchableController(bool active);
    // Calls back ten frames after the board has come to rest.
    void ToLuaOnStabledCallback(std::function<void()> callback);
    static bool ToLuaIsEndGame();

    // ---- Given by the interface, not used by the game
    IGMono& Mono() const { return *_mono; }

    // Coins fly from a block that went off in the bonus time.
    void ProcessCreateBonusCoinEffect(const CreateBonusCoinEffect& request);

    void ToLuaSetActiveAllControllers(bool active);
    // Scripts may call it; the item bar counts for itself.
    void ToLuaItemSetDisplay(int position, int count) {}
    // The checks that the start makes, as steps of their own.
    static platform::Routine Co_PreCheckRoyalTutorial(const StageData& stage);
    static platform::Routine Co_PreCheckInGameTutorial(const StageData& stage);

private:
    using Routine = platform::Routine;

    void UpdateState();

    // ---- Start
    Routine Co_StartGame();
    void AddSteps(CoroutineQueueInvoker& queue);
    static void CheckRoyalTutorial(int stageNumber);
    static void CheckInGameTutorial(int stageNumber);
    bool StartTutorial(); // True if one has started.
    bool OnProcessDone(); // False ends the start.
    Routine Co_CreateInGameBackground();
    Routine Co_ShowPopupMissionInfo();
    Routine Co_PlayEngineIntroAnimation();
    Routine Co_PlayMonoIntroUI();
    Routine Co_PlayMonoIntroEffect();
    Routine Co_StartEngine();
    Routine Co_ActivateController();
    Routine Co_DisableController();
    Routine Co_AwaitTutorialComplete();

    Routine Co_PlayRoyalIntroAnimationOnly();
    Routine Co_RoyalConnectAndJoin();
    Routine Co_RoyalWaitOtherPlayer();
    Routine Co_RoyalIntroAnimation();
    Routine Co_ShowRoyalStartCountDown();
    Routine Co_RoyalActivateEnemyPhysics();
    Routine Co_RoyalUpdateQuickTarget();
    Routine Co_RoyalApplyAdditionalTime();

    Routine Co_ToLuaOnStabledCallback(std::function<void()> callback);

    // ---- Ends
    void HandleEndRecords();
    void QuitToLobby();
    bool HandleClear(); // False ends the handling of this frame.
    bool HandleFail();
    void Retry();
    void ReportFail();
    void ShowReadyPopup();
    Routine Co_RequestToClearGame();
    Routine Co_UpdateEventProgress();

    void StartBonusTime();
    Routine Co_ProcessRemoveSpecialBlocks();
    Routine Co_ProcessSkipBonusTime();
    void CollectBonusCoin();

    // ---- Test scenes
    Routine Co_MapToolCanvasUpdate();
    void ShowTestBackground();
    void FinishTestGame(bool clear);
    void ContinueAutoPlay(bool clear);
    void PlayAgain(std::shared_ptr<StageData> stage);

    IGMonoBG* _bg = nullptr;
    IGMono* _mono = nullptr;
    IGEngine* _engine = nullptr;
    std::unique_ptr<IGIndexBuffer> _sharedIndexBuffer;
    std::function<void()> _callback;
    platform::RoutineHandle _bonusTime;
    platform::RoutineHandle _bonusSkip;
    bool _isActivated = false;
};
}
