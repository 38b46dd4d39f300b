/*
 * Looks at the board of the running stage and picks a move on it, as two places on the screen.
 * Choose gives nothing until the board rests and takes touches; then it takes the automatic
 * player's choice to win, or the found match of least worth to lose. The stage is looked up in the
 * world at each call, so nothing is kept between calls.
 */
#include "tests/player/BoardSense.h"

#include "platform/draw/Camera.h"
#include "platform/scene/World.h"
#include "puzzle/autoplay/AutoPlayScore.h"
#include "puzzle/autoplay/IGAutoPlayController.h"
#include "puzzle/effects/IGBaseEffect.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/match/IGMatchableController.h"
#include "puzzle/match/MatchWindow.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataResult.h"

namespace player::BoardSense
{
using namespace game;
using namespace platform;

namespace
{
using Action = IGAutoPlayController::AutoPlayResultData;

// The checks stop at the first that fails, so the touch controller isn't asked before there is a
// board.
bool IsAtRest(const IGMain& main)
{
    const IGEngine& engine = main.Engine();
    return main.IsActivated() && engine.CreatedBoard() && engine.IsStabled() &&
           engine.TouchController()->IsActivated() && !IsDecided();
}

// The automatic player's choice; it only advises, and is no part of the game.
Action BestAction(IGEngine& engine)
{
    // The seat is inactive and lasts for this call only, so the adviser is initialised by hand.
    // The action is a value and outlives it.
    Object& seat = Object::Create("Adviser", nullptr, false);
    auto& adviser = seat.Add<IGAutoPlayController>();
    adviser.InitializeController(&engine);
    const Action action = adviser.ChooseAction(engine.MatchableController()->FoundMoves());
    seat.Destroy();
    return action;
}

Action WorstAction(IGEngine& engine)
{
    const AutoPlayScore score(engine);
    const MatchWindow window = MatchWindow::OnScreen();
    Action worst;
    for (const MatchableTileData& move : engine.MatchableController()->FoundMoves())
    {
        CellList cells;
        // Moves count cells within the window on the screen, while the score and the action need
        // places on the whole board.
        cells.Add(window.ToWorldIndex(move.To));
        for (const int cell : move.FixedIndices)
            cells.Add(window.ToWorldIndex(cell));
        const int worth = score.CalcObjectPriority(cells, false);
        // The first move is taken whatever its worth; later ones have to be worth less, so the
        // earliest of equals stays.
        if (worst.IsNone() || worth < worst.Score)
            worst = {worth, window.ToWorldIndex(move.From), window.ToWorldIndex(move.To)};
    }
    // Without any match to make, the adviser may still know an action.
    return worst.IsNone() ? BestAction(engine) : worst;
}
}

bool IsShown()
{
    return World::Current().FindBehaviour<IGMain>() != nullptr;
}

bool AwaitsMove()
{
    const auto* main = World::Current().FindBehaviour<IGMain>();
    return main && IsAtRest(*main);
}

bool IsDecided()
{
    return IGData::State::HasState(IGData::State::CLEAR_GAME) || IGData::Result::RemainTurn <= 0;
}

std::optional<Move> Choose(Aim aim)
{
    if (!AwaitsMove())
        return std::nullopt;
    IGEngine& engine = World::Current().FindBehaviour<IGMain>()->Engine();
    const Action action = aim == Aim::WIN ? BestAction(engine) : WorstAction(engine);
    if (action.IsNone())
        return std::nullopt;
    const auto over = [&engine](int cell)
    { return engine.Camera()->ToScreen(IGBaseEffect::CellPosition(cell)); };
    // A target of -1 means that there is none: both places are then the same, which makes a tap.
    return Move{over(action.FromIndex), over(action.ToIndex == -1 ? action.FromIndex : action.ToIndex)};
}
}
