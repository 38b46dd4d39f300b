#pragma once

#include "platform/time/Routine.h"
#include "puzzle/model/IGController.h"
#include "puzzle/model/IGIndexBuffer.h"

#include <functional>
#include <memory>

namespace platform
{
class JsonNode;
}

namespace game
{
class IGEngine;
class IGMono;
struct StageData;

// The root of one game: rules, presentation and background. Whoever plays a stage calls, in this order:
//
//     main.Initialize();                    // once
//     main.ClearController();
//     main.SetStageData(stage, number);
//     main.ReadyToStartGame();
//     main.Show();
//     main.SetPassiveItems(items);
//     main.SetInputSpecialBlocks(blocks);
//     main.StartGame();
class IGMain : public platform::Behaviour, public IMatch3GameController
{
public:
    // The halves are components of the same scene object.
    void Initialize();
    void InitializeController(IMatch3GameController* parent) override; // an error: it has no parent
    void Show();
    void Hide();
    virtual void SetStageData(std::shared_ptr<StageData> stage, int stageNumber);
    void SetPassiveItems(const platform::JsonNode& items);
    void SetInputSpecialBlocks(const platform::JsonNode& blocks);
    void ReadyToStartGame();
    void StartGame();
    void ClearController() override;
    void FinalizeController() override;

    // Called when a game has ended in the scene that tests stages.
    void SetCallback(std::function<void()> callback) { _callback = std::move(callback); }

    bool IsActivated() const override { return _isActivated; }
    void SetActiveController(bool active) { _isActivated = active; }
    void AdvanceTime(float deltaTime) override;
    void OnFrame() override;

    IGEngine& Engine() const { return *_engine; }
    IGMono& Mono() const { return *_mono; }

private:
    void UpdateState();
    void CheckEnds();
    platform::Routine Co_StartGame();

    IGEngine* _engine = nullptr;
    IGMono* _mono = nullptr;
    std::unique_ptr<IGIndexBuffer> _sharedIndexBuffer;
    std::function<void()> _callback;
    bool _isActivated = false;
};
}
