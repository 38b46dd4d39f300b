// Attack points, two special blocks at once, and knock-outs.
#include "puzzle/engine/IGEngine.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/view/TileDisplayObject.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/versus/VersusLesson.h"
#include "versus/hud/IGBlitzTopUI.h"
#include "versus/hud/bubbles/EnemyContainer.h"
#include "versus/match/BlitzManager.h"

namespace game
{
namespace
{
using platform::Routine;
using platform::Seconds;
using Special = EBlockObjectTypeValue::Special;
using Speech = TutorialUI;
using enum TutorialManager::IGTutoID;

constexpr platform::Vec2 AMID_BOARD{0, 0};

// The three parts. Each begins at the step that it is given.
class AdvancedLesson : public VersusLesson
{
protected:
    // Only a view is kept, so the text behind it has to outlive the lesson; the subclasses pass
    // names that belong to TutorialUI.
    explicit AdvancedLesson(std::string_view speaking) : _speaking(speaking) {}

    Routine Co_ExplainPoints(int step);
    Routine Co_ExplainPairs(int step);
    Routine Co_CombinePair(int step, std::string_view praise);
    Routine Co_KnockOutOne(int step);

private:
    // Two special blocks lie below each other, and he swaps them.
    Routine Co_SwapPair(std::string_view text);
    static void PlaceSpecial(int cell, uint8_t kind);
    EnemyListItem& FindOpponent() const;
    Routine Co_KnockOut(std::string opponent);
    void WillMove() override;

    const std::string_view _speaking; // How the guide looks while it speaks.
    std::string _victim;              // The target of the next move.
    platform::RoutineHandle _knockOut;
};

// Takes four steps, from step to step + 3, so whatever follows it has to begin at step + 4. The
// inner block keeps the attack points lifted through two talks and lets go of them before the
// quick targets are lifted.
Routine AdvancedLesson::Co_ExplainPoints(int step)
{
    constexpr Guide BESIDE_BARS{.animation = {}};
    constexpr platform::Vec2 ABOVE_BARS{0, -360};
    Step(step);
    co_await Co_Tell(Speech::Ani_Happy, "TUTO_ROYAL_4_1");
    {
        Step(step + 1);
        const Lift points(GetWidget("IGUI", ATTACK_POINTS));
        co_await Co_CloseIn(points);
        co_await Co_Tell(_speaking, "TUTO_ROYAL_4_2");
        Step(step + 2);
        co_await Co_Step(Talk{.guide = BESIDE_BARS, .text = {.at = ABOVE_BARS, .text = "TUTO_ROYAL_4_3"}});
    }
    Step(step + 3);
    const Lift targets(GetWidget("IGUI", QUICK_TARGETS));
    co_await Co_Step(Talk{.guide = BESIDE_BARS, .text = {.at = ABOVE_BARS, .text = "TUTO_ROYAL_4_4"}});
}

Routine AdvancedLesson::Co_ExplainPairs(int step)
{
    Step(step);
    // AllAdvanced gets here in the middle of its run under RoyalTraining_3, so the part itself
    // says which lesson it belongs to. Co_KnockOutOne does the same with RoyalTraining_5.
    Enter(RoyalTraining_4);
    co_await Co_Tell(_speaking, "TUTO_ROYAL_5_1");
    Step(step + 1);
    co_await Co_Tell(_speaking, "TUTO_ROYAL_5_2");
}

Routine AdvancedLesson::Co_CombinePair(int step, std::string_view praise)
{
    Step(step);
    co_await Co_SwapPair("TUTO_ROYAL_5_3");
    Step(step + 1);
    co_await Co_Tell(praise, "TUTO_ROYAL_5_4");
}

Routine AdvancedLesson::Co_KnockOutOne(int step)
{
    Step(step);
    Enter(RoyalTraining_5);
    co_await Co_Tell(_speaking, "TUTO_ROYAL_6_1");

    Step(step + 1);
    UI().SetAni({});
    EnemyListItem& opponent = FindOpponent();
    // Has to be set before the swap below, because WillMove reads it to tell this move from an
    // ordinary one. It is a copy of the id, so nothing later depends on the list item.
    _victim = opponent.UserId();
    co_await Co_Press(opponent.GetObject(),
                      {.text = TutorialText{.at = AMID_BOARD, .text = "TUTO_ROYAL_6_2"}});
    // Follows the tap, since the tap is what picks the target.
    Match().HoldTargets(true);

    Step(step + 2);
    co_await Co_SwapPair("TUTO_ROYAL_6_3");
    // WillMove fills this handle while the swap above is being made. Waiting for it, and then for
    // the board to settle, keeps the guide from speaking before the opponent is out.
    co_await _knockOut;
    co_await Co_Stable();

    Step(step + 3);
    co_await Co_Tell(_speaking, "TUTO_ROYAL_6_4");
    Step(step + 4);
    co_await Co_Tell(_speaking, "TUTO_ROYAL_6_5");
}

// Turns two blocks that are already on the board into specials and has him swipe one onto the
// other. The cells are 71 - 60 = 11 apart, which is one row, so LOWER lies straight under UPPER
// and the hand swipes down. Other cells need the same distance.
Routine AdvancedLesson::Co_SwapPair(std::string_view text)
{
    constexpr int UPPER = 60;
    constexpr int LOWER = 71;
    Pause();
    PlaceSpecial(UPPER, Special::SPECIAL_5TL);
    PlaceSpecial(LOWER, Special::SPECIAL_5L);
    co_await Seconds(1);
    co_await Co_Step(Move{.text = {.at = AMID_BOARD, .text = text},
                          .lit = {{ETileObjectAttr::BLOCK, {UPPER, LOWER}}},
                          .hand = "swipe_down",
                          .from = UPPER,
                          .to = LOWER});
}

// Changes the block in the cell instead of adding one, so the cell must hold a block; an empty one
// ends in TutorialStuck.
void AdvancedLesson::PlaceSpecial(int cell, uint8_t kind)
{
    TileObject* block = FindPiece(ETileObjectAttr::BLOCK, cell);
    if (!block)
        throw TutorialStuck("There is no block to change");
    // Both changes pass ETileDrawType::NONE. The single Draw comes after them and so works from
    // the final type and subtype.
    block->ChangeTypeTo(EBlockObjectType::SPECIAL, kind, ETileDrawType::NONE);
    block->ChangeSubTypeTo(TileObject::NONE_TYPE, TileObject::NONE_TYPE_VALUE, ETileDrawType::NONE);
    block->Look().Draw(ETileDrawType::CREATED);
    Game().Engine().CreatedBoard()->SetTileAsBusy(cell, false);
}

// The one furthest left, where the hand has room beside him. A tap on one who is a target already would let
// him go.
EnemyListItem& AdvancedLesson::FindOpponent() const
{
    const auto place = [](const EnemyListItem& opponent) { return opponent.GetObject().WorldPosition().x; };
    EnemyListItem* found = nullptr;
    TopBar().TargetContainer->ForEachEnemy(
        [&](EnemyListItem& opponent)
        {
            // Targets and players who are out are passed over. With a target at x = -300 and free
            // opponents at -200 and -100, the one at -200 is found. At equal x the first one
            // visited stays.
            const bool isFree = !opponent.IsTargeting() && opponent.Status() != EnemyStatus::GAMEOVER;
            if (isFree && (!found || place(opponent) < place(*found)))
                found = &opponent;
        });
    if (!found)
        throw TutorialStuck("There is nobody to attack");
    return *found;
}

// Runs for each move of the lesson, but only the one made while _victim is set leads to a
// knock-out.
void AdvancedLesson::WillMove()
{
    VersusLesson::WillMove();
    if (_victim.empty())
        return;
    HoldClocks(ETimeStopType::Me);
    // The exchange empties _victim, so the moves after this one start no second knock-out.
    _knockOut = StartRoutine(Co_KnockOut(std::exchange(_victim, {})));
}

// Takes the id by value, because the routine outlives the call that starts it and _victim is empty
// by then. The opponent goes out after 2.5 seconds and the handle is done after 4, which leaves
// 1.5 seconds to see it.
Routine AdvancedLesson::Co_KnockOut(std::string opponent)
{
    co_await Seconds(2.5f);
    Room().ForceKo(opponent);
    co_await Seconds(1.5f);
}

// ---- The lessons

class AllAdvanced final : public AdvancedLesson
{
public:
    // The parts share one run of steps: 1 to 4 for the points, 5 and 6 for the pairs, 7 and 8 for
    // the swap, 9 to 13 for the knock-out, and 14 as the end. A step added to one part moves the
    // start of all later ones.
    AllAdvanced() : AdvancedLesson(Speech::Ani_Talk) {}

private:
    Routine Co_Explain() override
    {
        co_await Co_ExplainPoints(1);
        co_await Co_ExplainPairs(5);
    }
    Routine Co_GoOn() override
    {
        co_await Co_CombinePair(7, Speech::Ani_Happy);
        co_await Co_KnockOutOne(9);
        Step(14);
    }
};

// Two of its parts as lessons of their own, into which the guide walks. Skipped, they end.
class OnePart : public AdvancedLesson
{
protected:
    OnePart() : AdvancedLesson(Speech::Ani_Idle) {}

    // Waits until the guide has come in, so that the first talk doesn't cut its entrance short.
    static Routine Co_WalkIn()
    {
        UI().SetAni(Speech::Ani_In);
        co_await UI().CompleteAniAnimation().Wait();
    }

private:
    // Names TutorialScript outright, so that nothing VersusLesson may do on a skip is run.
    void Skip() override { TutorialScript::Skip(); }
    // These lessons are over when Co_Explain is. The co_return is what makes the empty body a
    // routine that can be awaited.
    Routine Co_GoOn() override { co_return; }
};

class PairLesson final : public OnePart
{
    Routine Co_Explain() override
    {
        co_await Co_WalkIn();
        co_await Co_ExplainPairs(1);
        // Steps 3 and 4, right after the two of Co_ExplainPairs; 5 and 6 are then set here.
        co_await Co_CombinePair(3, Speech::Ani_Idle);
        Step(5);
        co_await Co_Tell(Speech::Ani_Idle, "TUTO_ROYAL_5_5");
        Step(6);
    }
};

class KnockOutLesson final : public OnePart
{
    Routine Co_Explain() override
    {
        co_await Co_WalkIn();
        co_await Co_KnockOutOne(1);
        Step(6);
    }
};
}

// All three ids need a script, although this first one also plays the contents of the other two: a
// lesson may be started at RoyalTraining_4 or RoyalTraining_5 by itself.
TUTORIAL_SCRIPT(RoyalTraining_3, AllAdvanced)
TUTORIAL_SCRIPT(RoyalTraining_4, PairLesson)
TUTORIAL_SCRIPT(RoyalTraining_5, KnockOutLesson)
}
