// What scripts do with the running game.
#include "framework/ui/calls/WaitForSignal.h"
#include "platform/data/Format.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/model/TileObject.h"
#include "tutorial/script/TutorialScript.h"

namespace game
{
using platform::NextFrame;
using platform::Routine;
using Gesture = IGTouchController::TouchResultData;
using GestureKind = IGTouchController::ETouchResult;

// Looks the game up anew at each call, so that a script keeps no reference to one that has been
// left. The exception reaches Co_Run through Co_Play and ends the script there.
IGMain& TutorialScript::Game()
{
    if (IGMain* game = IGMain::Current())
        return *game;
    throw TutorialStuck("There is no game");
}

// Waits for a game that exists but isn't activated yet. With no game at all Game() throws at once,
// so a script has to call this after the scene has its game.
Routine TutorialScript::Co_GameRuns()
{
    while (!Game().IsActivated())
        co_await NextFrame();
}

void TutorialScript::HoldBoard()
{
    SetBoardActive(false);
}

void TutorialScript::ReleaseBoard()
{
    SetBoardActive(true);
}

// Remembers in _holdsBoard that touches and matches are switched off, because OnDestroyed has to
// know whether there is anything to switch on again.
void TutorialScript::SetBoardActive(bool isActive)
{
    _holdsBoard = !isActive;
    Game().ToLuaSetActiveTouchController(isActive);
    Game().ToLuaSetActiveMatchableController(isActive);
}

// A game that is over stays as it is.
void TutorialScript::OnDestroyed()
{
    // SetBoardActive goes through Game(), which throws when no game is loaded. Asking Current()
    // first keeps that exception out of the destruction.
    if (_holdsBoard && !IsEndGame() && IGMain::Current())
        SetBoardActive(true);
}

// ---- Pieces

TileObject* TutorialScript::FindPiece(int layer, int cell)
{
    return Game().ToLuaGetTileObject(layer, cell);
}

void TutorialScript::LiftPieces(Lifts& lifts, int layer, const std::vector<int>& cells)
{
    for (const int cell : cells)
    {
        if (const TileObject* piece = FindPiece(layer, cell))
            lifts.emplace_back(*piece);
    }
}

void TutorialScript::PointAtCell(std::string_view hand, int cell)
{
    // A block goes before an obstacle on the same cell; the obstacle is looked up only where no
    // block is found.
    const TileObject* block = FindPiece(ETileObjectAttr::BLOCK, cell);
    const TileObject* piece = block ? block : FindPiece(ETileObjectAttr::OBSTACLE, cell);
    if (!piece)
        throw TutorialStuck(platform::Format("Nothing stands on the cell {0}", cell));
    UI().CreateHand(hand, piece->GetObject());
}

// ---- Moves

Routine TutorialScript::Co_Swap(int one, int other)
{
    // Sorting both pairs makes the direction irrelevant: for Co_Swap(12, 13) a swipe from 13 to 12
    // gives (12, 13) on both sides.
    return Co_Gesture(
        [one, other](const Gesture& gesture)
        {
            return gesture.Result == GestureKind::SWAP &&
                   std::minmax(gesture.StartTouchIndex, gesture.EndTouchIndex) == std::minmax(one, other);
        });
}

Routine TutorialScript::Co_Touch(int cell)
{
    return Co_Gesture([cell](const Gesture& gesture)
                      { return gesture.Result == GestureKind::TOUCH && gesture.StartTouchIndex == cell; });
}

// Asks for the touch data once a frame, and first after one frame has passed. What comes while the
// dimming still moves is passed over, even if it is the wanted gesture. The test is taken by
// value, as the routine runs on after Co_Swap or Co_Touch has returned.
Routine TutorialScript::Co_Gesture(std::function<bool(const Gesture&)> isWanted)
{
    while (true)
    {
        co_await NextFrame();
        const auto gestures = Game().ToLuaGetTouchData();
        if (gestures && !UI().isActiveDimmedTween() && std::ranges::any_of(*gestures, isWanted))
            co_return;
    }
}

void TutorialScript::SendToSwap(int from, int to)
{
    Game().ToLuaSendTouchControllerToSwap(from, to);
}

void TutorialScript::SendToTouch(int cell)
{
    Game().ToLuaSendTouchControllerToTouch(cell);
}

// The callback and the routine share the signal. If the player skips meanwhile, the routine goes,
// but the game may still call back, and the signal must then still exist.
Routine TutorialScript::Co_Stable()
{
    co_await NextFrame();
    const auto stable = std::make_shared<WaitForSignal>();
    Game().ToLuaOnStabledCallback([stable] { stable->Signal(); });
    co_await stable->Wait();
}

bool TutorialScript::IsEndGame()
{
    return IGMain::ToLuaIsEndGame();
}
}
