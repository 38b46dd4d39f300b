// Time, attacks and bombs.
#include "platform/time/Time.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/ports/TutorialPort.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/versus/VersusLesson.h"
#include "versus/match/BlitzManager.h"

namespace game
{
namespace
{
using platform::Routine;
using platform::Vec2;
using Speech = TutorialUI;
using enum TutorialManager::IGTutoID;

constexpr Vec2 ABOVE_BOARD{0, 50};
constexpr Vec2 BESIDE_RIVALS{261, 222}; // Nothing on the board is covered there.

// A player's clock, and what gives him more time.
class TimeLesson final : public PractisedLesson
{
    // The clock stays lifted only within the inner block, so it is back in its place before the
    // player has to work on the board.
    Routine Co_Explain() override
    {
        Step(1);
        co_await Co_Tell(Speech::Ani_Talk, "TUTO_ROYAL_1_1");
        {
            Step(2);
            const Lift clock(GetWidget("IGUI", OWN_CLOCK));
            co_await Co_CloseIn(clock);
            co_await Co_Tell(Speech::Ani_Surprise, "TUTO_ROYAL_1_2");
            Step(3);
            co_await Co_Tell(Speech::Ani_Talk, "TUTO_ROYAL_1_3");
        }
        Step(4);
        // Has to be read before he makes the special block, or the time that it brings would
        // already be in the number that Co_SeeClockJump compares with.
        const int before = IGData::Result::RoyalLeftTime;
        co_await Co_MakeSpecial({.at = ABOVE_BOARD, .text = "TUTO_ROYAL_1_4", .blocks = {"mission_1_252_2"}});
        co_await Co_SeeClockJump(before);
        co_await Co_Praise("TUTO_ROYAL_1_5", SPECIAL_BLOCKS);
    }

    // The room moves the clocks once a second, and not while the guide talks.
    static Routine Co_SeeClockJump(int before)
    {
        // A little more than the second between two moves of the clocks, so at least one of them
        // falls within the wait.
        constexpr double LONGEST = 1.1;
        const double latest = platform::Time::Now() + LONGEST;
        // With 30 before, 29 and 30 keep it waiting and 31 ends it. The time limit lets the lesson
        // go on even if the clock never rises above the old value.
        while (IGData::Result::RoyalLeftTime <= before && platform::Time::Now() < latest)
            co_await platform::NextFrame();
    }

    // The match ends with the lesson: he has nothing to win yet.
    Routine Co_GoOn() override
    {
        co_await Co_Practise(SPECIAL_BLOCKS);
        co_await Co_Tell(Speech::Ani_Happy, "TUTO_ROYAL_1_6");
        Step(8);
        Room().EndGame();
    }

    // Used for the praise as well as for the practice, so both work with the same number.
    static constexpr int SPECIAL_BLOCKS = 10;
};

// Whom attacks hit, and what makes one.
class AttackLesson final : public PractisedLesson
{
    Routine Co_Explain() override
    {
        Step(1);
        co_await Co_Tell(Speech::Ani_Talk, "TUTO_ROYAL_2_1");
        Step(2);
        UI().SetAni({});
        // He is asked to tap only if another choice is set. With TOP already chosen, step 2 passes
        // without a word and the lesson goes on to the board.
        if (Match().BlitzQuickTarget() != EBlitzQuickTarget::TOP)
            co_await Co_Press(*GetWidget("IGUI", QUICK_TARGETS).Find("BTN_Top"),
                              {.area = "Background/IMG_Icon",
                               .hand = "touch2",
                               .text = TutorialText{.text = "TUTO_ROYAL_2_2", .tail = true},
                               .speaking = Speech::Ani_Talk});
        Step(3);
        co_await Co_MakeSpecial({.at = ABOVE_BOARD, .text = "TUTO_ROYAL_2_3"});
        Step(4);
        // Comes after Co_MakeSpecial, so that there is a special block to fire.
        co_await Co_FireSpecial({.at = ABOVE_BOARD, .text = "TUTO_ROYAL_2_4"});
        co_await Co_Praise("TUTO_ROYAL_2_5", ATTACKS);
    }

    Routine Co_GoOn() override
    {
        co_await Co_Practise(ATTACKS);
        co_await Co_Tell(Speech::Ani_Happy, "TUTO_ROYAL_2_6");
        Step(8);
        co_await Co_Tell(Speech::Ani_Talk, "TUTO_ROYAL_2_7");
        Step(9);
        // Whatever he has chosen while practising, the lesson leaves the choice at TOP.
        Match().SetBlitzQuickTarget(EBlitzQuickTarget::TOP);
    }

    static constexpr int ATTACKS = 5;
};

// The others' attacks.
class BombLesson final : public PractisedLesson
{
    Routine Co_Explain() override
    {
        Step(1);
        co_await Co_Tell(Speech::Ani_Surprise, "TUTO_ROYAL_3_1");
        {
            Step(2);
            UI().SetAni({});
            UI().SetDimmedColor(0);
            // Bombs() reads the board as it is, so the attack has to be over before they are
            // collected and lifted.
            co_await Co_Bombs();
            Lifts bombs;
            LiftPieces(bombs, ETileObjectAttr::BLOCK, Bombs());
            co_await Co_Tell(Speech::Ani_Talk, "TUTO_ROYAL_3_2", BESIDE_RIVALS);
        }
        Step(3);
        co_await Co_MakeSpecial({.at = ABOVE_BOARD, .text = "TUTO_ROYAL_3_3"});
        Step(4);
        co_await Co_FireSpecial({.at = ABOVE_BOARD, .text = "TUTO_ROYAL_3_4"});
        // Counted anew after he has fired the special block: of five bombs, two of which are gone
        // by now, three are left to practise on.
        co_await Co_Praise("TUTO_ROYAL_3_5", static_cast<int>(Bombs().size()));
    }

    Routine Co_GoOn() override
    {
        // Does nothing new if the explanation has already brought the bombs. If it was left before
        // that, the attack is made up for here, and the count below finds them.
        co_await Co_Bombs();
        co_await Co_Practise(static_cast<int>(Bombs().size()));
        co_await Co_Tell(Speech::Ani_Talk, "TUTO_ROYAL_3_7");
        Step(8);
    }

    // The first bot attacks once for each cell that takes a bomb; all have landed when this is over.
    Routine Co_Bombs()
    {
        constexpr double SECONDS_TO_LAND = 2;
        // The time also serves as the mark that the attack has begun, so the bombs are sent once
        // per lesson. Called at 40, it waits until 42; called again at 41, it waits for the
        // remaining second; at 50 it is over at once.
        if (_landed == 0)
        {
            _landed = platform::Time::Now() + SECONDS_TO_LAND;
            for (size_t attack = 0; attack < TutorialPort::Current().TutoBombCells().size(); ++attack)
                Match().TutorialAttacked();
        }
        while (platform::Time::Now() < _landed)
            co_await platform::NextFrame();
    }

    // Gives the cells of the bombs on the board at the moment of the call, and an empty list if
    // there are none. The result goes stale as soon as bombs land or are cleared, so it is asked
    // for again each time.
    static std::vector<int> Bombs()
    {
        std::vector<int> cells;
        const auto isBomb = [](BlockObject& block) { return block.Type() == EBlockObjectType::BOMB; };
        const Board* board = Game().Engine().CreatedBoard();
        for (const BlockObject* bomb :
             board->GetTileObjectsListInLayer<BlockObject>(ETileObjectAttr::BLOCK, isBomb))
            cells.push_back(bomb->Index());
        return cells;
    }

    double _landed = 0; // When all bombs will have landed; 0 before the attack.
};
}

// The ids run one behind the texts: Blitz_InGame plays TUTO_ROYAL_1, RoyalTraining_1 plays
// TUTO_ROYAL_2, and RoyalTraining_2 plays TUTO_ROYAL_3.
TUTORIAL_SCRIPT(Blitz_InGame, TimeLesson)
TUTORIAL_SCRIPT(RoyalTraining_1, AttackLesson)
TUTORIAL_SCRIPT(RoyalTraining_2, BombLesson)
}
