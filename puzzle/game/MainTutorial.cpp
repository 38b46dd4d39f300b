// What tutorial scripts do with a running game.
#include "framework/core/log/TimeDiffLogger.h"
#include "platform/device/Log.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/match/IGMatchableController.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/ports/TutorialPort.h"

namespace game
{
// Static and given only a number, so that Co_PreCheckRoyalTutorial can use it without a game.
void IGMain::CheckRoyalTutorial(int stageNumber)
{
    TutorialPort::Current().CheckTutorial(TutorialPort::ROYAL_TRAINING, stageNumber);
}

// Both types are checked, the first one first, and what the first check does never keeps the
// second from being made.
void IGMain::CheckInGameTutorial(int stageNumber)
{
    TutorialPort::Current().CheckTutorial(TutorialPort::IG_TUTORIAL_TYPE1, stageNumber);
    TutorialPort::Current().CheckTutorial(TutorialPort::IG_TUTORIAL_TYPE2, stageNumber);
}

platform::Routine IGMain::Co_PreCheckRoyalTutorial(const StageData& stage)
{
    TimeDiffLogger::Instance().LogWarning("Co_PreCheckRoyalTutorial");
    CheckRoyalTutorial(stage.StageNum);
    co_return;
}

platform::Routine IGMain::Co_PreCheckInGameTutorial(const StageData& stage)
{
    TimeDiffLogger::Instance().LogWarning("Co_PreCheckInGameTutorial");
    CheckInGameTutorial(stage.StageNum);
    co_return;
}

// Gives null while there is no engine or no board, so a script that asks early must expect it.
TileObject* IGMain::ToLuaGetTileObject(uint32_t layer, int index) const
{
    const Board* board = _engine ? _engine->CreatedBoard() : nullptr;
    if (!board)
    {
        platform::Log::Error("엔진 혹은 보드가 정상적으로 생성되지 않은 상태");
        return nullptr;
    }
    // The cast keeps the low byte: layer 258 is looked up as 2.
    return board->GetTileObject(static_cast<uint8_t>(layer), index);
}

std::optional<std::vector<IGTouchController::TouchResultData>> IGMain::ToLuaGetTouchData()
{
    IGTouchController& touch = *_engine->TouchController();
    // Detects here and now, so the script sees the touches of this frame and needn't wait for the
    // engine's tick.
    touch.Detect();
    if (touch.ResultDataList().empty())
        return std::nullopt;
    // Copied before Clear() empties the list. The script gets touches that the controller no
    // longer holds.
    std::vector<IGTouchController::TouchResultData> touches = touch.ResultDataList();
    touch.Clear();
    return touches;
}

void IGMain::ToLuaSendTouchControllerToSwap(int from, int to)
{
    _engine->TouchController()->ProcessToSwap(from, to);
}

void IGMain::ToLuaSendTouchControllerToTouch(int index)
{
    // Start and end are the same cell, which makes it a touch and not a swap.
    _engine->TouchController()->ProcessToTouch(
        {.StartTouchIndex = index, .EndTouchIndex = index, .Result = IGTouchController::ETouchResult::TOUCH});
}

// Switches presentation and engine, but not _isActivated, which belongs to the game itself.
void IGMain::ToLuaSetActiveAllControllers(bool active)
{
    _mono->SetActiveController(active);
    _engine->SetActiveController(active);
}

void IGMain::ToLuaSetActiveTouchController(bool active)
{
    _engine->TouchController()->SetActiveController(active);
}

void IGMain::ToLuaSetActiveMatchableController(bool active)
{
    _engine->MatchableController()->SetActiveController(active);
}

// True after a clear as well as a fail. Co_ShowPopupMissionInfo asks it, so as not to show the
// missions of a game that is over.
bool IGMain::ToLuaIsEndGame()
{
    return IGData::State::HasState(IGData::State::CLEAR_GAME) ||
           IGData::State::HasState(IGData::State::FAIL_GAME);
}

// Returns at once; the callback comes from a routine of this object.
void IGMain::ToLuaOnStabledCallback(std::function<void()> callback)
{
    StartRoutine(Co_ToLuaOnStabledCallback(std::move(callback)));
}

// Takes the callback by value, because it has to live in the routine's frame across all the waits.
platform::Routine IGMain::Co_ToLuaOnStabledCallback(std::function<void()> callback)
{
    constexpr int FRAMES = 10;
    // Engine and presentation must be at rest in the same frame; one of them alone isn't enough.
    while (!_engine->IsStabled() || !_mono->IsStabled())
        co_await platform::NextFrame();
    // Counts through without looking at the board again. If it moves in the fourth frame, the
    // callback still comes after the tenth.
    for (int frame = 0; frame < FRAMES; ++frame)
        co_await platform::NextFrame();
    // Calling an empty std::function would throw std::bad_function_call.
    if (callback)
        callback();
}
}
