/*
 * Drives one IGMain without a player: moves go in through the engine's touch controller, and the
 * game is moved on by stepping the current World in Frame(). Start() comes before the first move,
 * and Settle() after a move lets the board rest before the next one.
 */
#include "puzzle/autoplay/HeadlessGame.h"

#include "framework/ui/popups/PopupManager.h"
#include "platform/scene/World.h"
#include "platform/scene/template/Template.h"
#include "platform/time/Random.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/touch/IGTouchController.h"
#include "puzzle/game/IGMain.h"

namespace game
{
HeadlessGame::HeadlessGame()
    : _main(platform::Instantiate<IGMain>("Prefab/InGame/IGMain", nullptr, {.active = true}))
{
    PopupManager::Instance().Initialize();
    _main.Initialize();
}

HeadlessGame::~HeadlessGame()
{
    // `_main` is a plain reference, so the instantiated object is destroyed here by hand, after
    // its controllers have been cleared and finalized.
    _main.ClearController();
    _main.FinalizeController();
    _main.GetObject().Destroy();
}

void HeadlessGame::Start(std::shared_ptr<StageData> stage, uint64_t seed)
{
    // Seeded before the stage is set up, so that random draws made during the setup follow the
    // seed too.
    platform::Random::Seed(seed);
    _main.ClearController();
    _main.SetStageData(std::move(stage), 0);
    _main.ReadyToStartGame();
    _main.StartGame();
}

void HeadlessGame::Swap(int from, int to)
{
    Engine().TouchController()->ProcessToSwap(from, to);
}

void HeadlessGame::Tap(int cell)
{
    Engine().TouchController()->ProcessToTouch(
        {.StartTouchIndex = cell, .EndTouchIndex = cell, .Result = IGTouchController::ETouchResult::TOUCH});
}

void HeadlessGame::Frame()
{
    platform::World::Current().Step();
}

bool HeadlessGame::Settle(int mostFrames)
{
    // A frame runs before the first check, so even a resting board moves on by one. With
    // `mostFrames` 0 the answer is false.
    for (int frame = 0; frame < mostFrames; ++frame)
    {
        Frame();
        if (IsSettled())
            return true;
    }
    return false;
}

bool HeadlessGame::IsSettled() const
{
    return _main.IsActivated() && Engine().IsStabled();
}

IGEngine& HeadlessGame::Engine() const
{
    return _main.Engine();
}

Board& HeadlessGame::Board() const
{
    return *Engine().SharedBoard();
}
}
