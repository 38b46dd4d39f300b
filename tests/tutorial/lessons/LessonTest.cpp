/*
 * Plays lessons on a real puzzle board and checks what the player may do during them and what is
 * left afterwards. Two lessons are registered here: 904 is a script that picks a move from the
 * board's own hint, 905 is a plain list of steps about an item. Begin puts the lesson into the
 * tutorial table, opens the lobby and starts a stage; the tests then tap and drag, wait for step
 * numbers and end with PlaysOn.
 */
#include "tutorial/lessons/LessonScript.h"

#include "lobby/scene/NextStage.h"
#include "platform/ui/Button.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/hud/IGUIController.h"
#include "puzzle/hud/missions/PopupGameMissionInfo.h"
#include "puzzle/match/IGMatchableController.h"
#include "puzzle/model/TileObjects.h"
#include "puzzle/model/containers/CellList.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataResult.h"
#include "tests/lobby/InLobby.h"
#include "tests/server/FillTable.h"
#include "tutorial/TutorialManager.h"

namespace game
{
namespace
{
using platform::Object;
using platform::Routine;

// Explains a move of this very board and asks for it.
class AnyMove final : public LessonScript
{
public:
    // Static because the tests never hold the script itself. Both cells are written before step 1
    // is announced, so they can be read as soon as Begin has returned.
    static inline int from = 0;
    static inline int to = 0;

private:
    Routine Co_Play() override
    {
        co_await Co_GameRuns();
        CellList hint;
        // The board may have no hint yet when the game starts to run, so it is asked again each
        // frame until the list is filled. Waiting inside the loop keeps the game going meanwhile.
        while (hint.Length() == 0)
        {
            co_await platform::NextFrame();
            Game().Engine().MatchableController()->GetHintIndex(hint);
        }
        from = hint[0];
        to = hint[1];

        co_await Co_Begin({});
        // The number is set before the step is awaited, so a test that sees it knows that this
        // step is at hand.
        Step(1);
        co_await Co_Step(Talk{.text = {.text = "TEXT_OK"}, .lit = {{ETileObjectAttr::BLOCK, {from, to}}}});
        Step(2);
        co_await Co_Step(Move{.text = {.text = "TEXT_OK"},
                              .lit = {{ETileObjectAttr::BLOCK, {from, to}}},
                              .hand = "swipe_down",
                              .from = from,
                              .to = to});
        Step(3);
        co_await Co_Step(Talk{.text = {.text = "TEXT_OK", .button = true}});
    }
};
TUTORIAL_SCRIPT(904, AnyMove)

const Lesson FIRST_ITEM{
    .steps = {Press{.path = "SafeArea/LayoutBottom_Right/IGItemUI(Clone)/IGItemElement_1",
                    .pointing = {.hand = "arrow_down", .text = TutorialText{.text = "TEXT_OK"}}},
              Move{.text = {.text = "TEXT_OK"}, .hand = "touch1", .from = 60, .usesItem = true}}};
// No class of its own is needed: LessonScript itself plays the steps listed in FIRST_ITEM.
TUTORIAL_SCRIPT(905, LessonScript, FIRST_ITEM)

class LessonTest : public InLobby
{
protected:
    void Begin(const std::string& id = "904")
    {
        // The row must be in the table before the lobby opens. It clears its own id, which is what
        // IsClearTutorial is asked for later.
        FillTable("tutorial", "{id: " + id + ", type: 4, sub_type: 5, clear_tutorial: " + id +
                                  ", item_ids: -, skip: 1, tip: -1}");
        Open();
        Lobby().ChangeScene(EScene::MATCH3_PUZZLE_SCENE, {},
                            Lobby().Co_SetStageAndReadyGameStart(NextStage::Loaded(), 0),
                            Lobby().Co_StartGame());
        ASSERT_TRUE(AwaitStep(1));
        // Gives the overlay time to settle before the first tap.
        Frames(60);
    }
    bool AwaitStep(int step)
    {
        return Await([step] { return TutorialManager::Instance().getCurrentStep() == step; });
    }
    static Object& Overlay(std::string_view name)
    {
        return *TutorialManager::Instance().UI().GetObject().FindBelow(name);
    }
    static int Turns() { return IGData::Result::RemainTurn; }
    static bool IsLifted(int cell)
    {
        // A cell without a block counts as not lifted, so this may be asked while blocks fall.
        const TileObject* block = Lobby().IGMain()->ToLuaGetTileObject(ETileObjectAttr::BLOCK, cell);
        return block && block->GetObject().Get<platform::Lifted>();
    }
    void PlaysOn()
    {
        // The popup of the mission is awaited first; only then are touch and matching expected to
        // be switched on again.
        EXPECT_TRUE(Await([] { return PopupManager::Instance().Has(typeid(PopupGameMissionInfo)); }));
        EXPECT_TRUE(Lobby().IGMain()->Engine().TouchController()->IsActivated());
        EXPECT_TRUE(Lobby().IGMain()->Engine().MatchableController()->IsActivated());
    }
};

TEST_F(LessonTest, TakesOnlyTheMoveThatItAsksFor)
{
    Begin();
    const int turns = Turns();
    EXPECT_TRUE(IsLifted(AnyMove::from));
    hand.Drag(AnyMove::from, AnyMove::to);
    Frames(30);
    EXPECT_EQ(TutorialManager::Instance().getCurrentStep(), 1) << "a drag is no tap";
    hand.Tap(Overlay("_imgBG"));
    ASSERT_TRUE(AwaitStep(2));
    Frames(10);
    hand.Tap(AnyMove::from);
    // The cell on the opposite side of from: with from 40 and to 41 it is 2 * 40 - 41 = 39. A drag
    // there is a move, but not the one asked for.
    hand.Drag(AnyMove::from, 2 * AnyMove::from - AnyMove::to);
    Frames(30);
    EXPECT_EQ(Turns(), turns);

    // Swapping the same two cells from the other end is the same move, so it is accepted and costs
    // one turn.
    hand.Drag(AnyMove::to, AnyMove::from); // The other way round.
    ASSERT_TRUE(AwaitStep(3));
    EXPECT_EQ(Turns(), turns - 1);
    Frames(60);
    hand.Tap(Overlay("_btnTF"));
    PlaysOn();
    EXPECT_TRUE(TutorialManager::Instance().IsClearTutorial(904));
}

TEST_F(LessonTest, HasAnItemAimedAndUsed)
{
    FillModel(R"(adventure_item_set: {4001: {item_id: 4001, count: 2}})");
    Begin("905");
    const Object& hud = Lobby().IGMain()->UIController().GetObject();
    // Pause is no part of the lesson; the tap on it must not keep the item from being pressed
    // next.
    hand.Tap(*hud.FindBelow("BTN_pause"));
    hand.Tap(*hud.FindBelow("IGItemElement_1"));
    ASSERT_TRUE(AwaitStep(2));
    Frames(60);
    const int turns = Turns();
    hand.Tap(60);
    PlaysOn();
    // Using the item costs no turn, but the server has to hear of it.
    EXPECT_EQ(Turns(), turns);
    EXPECT_NE(Sent(EServerMethod::AITEM_USE), "");
}

TEST_F(LessonTest, TakesBackAnAimedItemWhenSkipped)
{
    FillModel(R"(adventure_item_set: {4001: {item_id: 4001, count: 2}})");
    Begin("905");
    hand.Tap(*Lobby().IGMain()->UIController().GetObject().FindBelow("IGItemElement_1"));
    ASSERT_TRUE(AwaitStep(2));
    Frames(60);
    hand.Tap(Overlay("_btnSkip"));
    PlaysOn();
    // The first press has put the board into the state of aiming. Skipping must end that too, or
    // the next tap would still be taken as a target.
    EXPECT_FALSE(IGData::State::HasState(IGData::State::SELECT_IG_ITEM));
}

class SkippedLessonTest : public LessonTest, public testing::WithParamInterface<int>
{
};
// The number is the step at which the lesson is skipped: 1 skips at once, 2 after a tap, 3 after a
// tap and the move.
INSTANTIATE_TEST_SUITE_P(AtStep, SkippedLessonTest, testing::Values(1, 2, 3));

TEST_P(SkippedLessonTest, LeavesABoardThatPlaysOn)
{
    Begin();
    if (GetParam() > 1)
    {
        hand.Tap(Overlay("_imgBG"));
        ASSERT_TRUE(AwaitStep(2));
        Frames(10);
    }
    if (GetParam() > 2)
        hand.Drag(AnyMove::from, AnyMove::to); // Blocks still fall.
    hand.Tap(Overlay("_btnSkip"));
    // Just two frames, so the lesson has to clean up at once and not when the blocks have come to
    // rest.
    Frames(2);
    EXPECT_FALSE(TutorialManager::Instance().isPlayingTutorial());
    EXPECT_FALSE(IsLifted(AnyMove::from) || IsLifted(AnyMove::to));
    PlaysOn();
}
}
}
