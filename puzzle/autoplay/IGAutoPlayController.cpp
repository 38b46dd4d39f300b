/*
 * Makes the moves of a game while the harness runs. Each frame AdvanceTime() checks that the board
 * is at rest and lets a short timer run down; then it takes the list of possible matches, has
 * ChooseAction() pick one action and Perform() pass it to the touch controller. Choices are handed
 * around as AutoPlayResultData, where a FromIndex of -1 means that nothing was found and the next
 * way of choosing gets its turn. Performed actions collect in `_history`, which starts afresh with
 * each game.
 */
#include "puzzle/autoplay/IGAutoPlayController.h"

#include "platform/time/Random.h"
#include "puzzle/autoplay/AutoPlayScore.h"
#include "puzzle/autoplay/IGAPController.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/movement/IGMovementController.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/engine/touch/IGTouchController.h"
#include "puzzle/match/IGMatchableController.h"
#include "puzzle/match/MatchWindow.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/state/IGDataCoordinate.h"

namespace game
{
void IGAutoPlayController::ReadyToStartGame(const ControllerData&)
{
    if (!CreatedBoard())
        return;
    _history.clear();
    SetActiveController(true);
    // This is the count that PossibleContinue() holds against MaxPlayCount, so a game without a
    // board doesn't use up a play.
    IGAPController::it().IncreasePlayCount();
}

void IGAutoPlayController::ClearController()
{
    IGRuleController::ClearController();
    _timer = AUTO_TIME;
}

void IGAutoPlayController::AdvanceTime(float deltaTime)
{
    // All controllers are switched on after a shuffle, this one too.
    if (!IGAPController::it().IsRunning() || !CreatedBoard() || !Engine().IsStabled())
        return;
    // Only frames in which the board rests get here, so the timer stands still while blocks move.
    _timer -= deltaTime;
    if (_timer >= 0)
        return;
    _timer = AUTO_TIME;

    IGMatchableController& matchable = *Engine().MatchableController();
    // Null means that there is no list to choose from; the timer is already refilled, so the next
    // try comes after another AUTO_TIME. An empty list does go on, as a special block may still be
    // of use.
    const auto* moves = matchable.GetAllMatchableList();
    if (!moves)
        return;
    const AutoPlayResultData action = ChooseAction(*moves);
    // Done after the choice, because `moves` still refers to the controller's list until then.
    matchable.ResetAllMatchableList();
    Perform(action);
}

IGAutoPlayController::AutoPlayResultData
IGAutoPlayController::ChooseAction(const std::vector<MatchableTileData>& moves)
{
    const AutoPlayScore score(Engine());
    AutoPlayResultData action;
    if (IGAPController::it().Hand() == IGAPController::EHand::CASUAL)
        action = ChooseCasually(moves, score);
    else if (action = CheckSpecialBlock(score); action.IsNone())
        action = ChooseMove(moves, score);
    // The last resort for both hands, for instance when there are no matches left.
    return action.IsNone() ? UseAnySpecialBlock() : action;
}

// Most people often miss the match that would help, and set off special blocks when they think of it,
// wherever these lie.
IGAutoPlayController::AutoPlayResultData
IGAutoPlayController::ChooseCasually(const std::vector<MatchableTileData>& moves, const AutoPlayScore& score)
{
    // With a usable special block on the board, 40% of turns use it, 36% (0.6 × 0.6) take the best
    // match and 24% (0.6 × 0.4) a random one. The draws come from the seeded generator, so adding
    // or reordering one changes what a seed plays.
    constexpr float THINKS_OF_SPECIALS = 0.4f;
    constexpr float SEES_WHAT_HELPS = 0.6f;
    const auto happens = [](float chance) { return platform::Random::Range(0.0f, 1.0f) < chance; };
    AutoPlayResultData special;
    if (happens(THINKS_OF_SPECIALS))
        special = UseAnySpecialBlock();
    if (!special.IsNone() || moves.empty())
        return special;
    if (happens(SEES_WHAT_HELPS))
        return ChooseMove(moves, score);
    // A list of one makes ChooseMove() return that very move, even if it is worth nothing.
    return ChooseMove({moves[platform::Random::Range(0, static_cast<int>(moves.size()))]}, score);
}

// The one that helps most, else the one with the largest match.
IGAutoPlayController::AutoPlayResultData
IGAutoPlayController::ChooseMove(const std::vector<MatchableTileData>& moves, const AutoPlayScore& score)
{
    // Moves count their cells within the window on screen, while scoring and touches use indices
    // of the whole board, so every cell is converted.
    const MatchWindow window = MatchWindow::OnScreen();
    const auto swapOf = [&](const MatchableTileData& move, int worth)
    { return AutoPlayResultData{worth, window.ToWorldIndex(move.From), window.ToWorldIndex(move.To)}; };
    AutoPlayResultData best;
    for (const MatchableTileData& move : moves)
    {
        // The cells that the match would cover: where the moved block lands and the blocks that
        // stay put. `From` isn't among them.
        CellList cells;
        cells.Add(window.ToWorldIndex(move.To));
        for (const int cell : move.FixedIndices)
            cells.Add(window.ToWorldIndex(cell));
        const int worth = score.CalcObjectPriority(cells, false);
        // `best` starts at 0, so a move must be worth more than that to be taken, and of equal
        // moves the earlier one stays.
        if (worth > best.Score)
            best = swapOf(move, worth);
    }
    // PatternId serves as the measure of size here; on a tie max_element gives the first.
    const auto largest = std::ranges::max_element(moves, {}, &MatchableTileData::PatternId);
    return best.IsNone() && largest != moves.end() ? swapOf(*largest, 0) : best;
}

IGAutoPlayController::AutoPlayResultData IGAutoPlayController::UseAnySpecialBlock()
{
    CellList specials;
    int partner = -1;
    const int special = IGIndexFindHelper::CheckAvaiableSpecialBlock(Engine(), specials, partner, true);
    const auto* block = CreatedBoard()->Get<BlockObject>(special);
    if (!block)
        return {};
    if (block->TypeValue() != EBlockObjectTypeValue::Special::SPECIAL_5L)
        return {.FromIndex = special};
    // A mirror ball goes off only when it is swapped.
    std::vector<int> partners = SwapPartners(special);
    // Any neighbour will do, so one is drawn at random. A ball without partners yields no action.
    platform::Random::Shuffle(partners);
    return partners.empty() ? AutoPlayResultData() : AutoPlayResultData{0, special, partners[0]};
}

void IGAutoPlayController::Perform(const AutoPlayResultData& action)
{
    if (action.IsNone())
        return;
    // Noted before the touch is made, whatever the touch controller then does with it. PlayThrough
    // reads its actions from here.
    _history.push_back(action);
    IGTouchController& touch = *Engine().TouchController();
    if (action.ToIndex != -1)
        touch.ProcessToSwap(action.FromIndex, action.ToIndex);
    else
    {
        touch.ProcessToTouch({.StartTouchIndex = action.FromIndex,
                              .EndTouchIndex = action.FromIndex,
                              .Result = IGTouchController::ETouchResult::TOUCH});
        // Gravity has had its turn in this frame and can't have seen that the board is in use again.
        Engine().MovementController()->SetStabled(false);
    }
}
}
