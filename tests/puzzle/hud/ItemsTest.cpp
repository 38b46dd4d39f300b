/*
 * Tests the items a player can use during a game, from the press on a button of the item bar,
 * through the guide that asks for a target, to the hit on the board. One group of tests makes the
 * puzzle scene the active one and uses items without filling in any counts; another fills in owned
 * counts and lets a fake server answer the payment. A typical test starts a board, picks a slot,
 * taps a cell, lets the game settle and then compares the turns left and the items spent. The
 * remaining tests cover items that are locked or used up.
 */
#include "HudFixture.h"

#include "framework/core/settings/EScene.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/draw/Camera.h"
#include "puzzle/effects/moves/IGMatchEdgeEffect.h"
#include "puzzle/hud/items/IGItemGuideTopUI.h"
#include "puzzle/hud/items/IGItemGuideUI.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/records/View.h"
#include "puzzle/ports/LobbyPort.h"
#include "puzzle/ports/TutorialPort.h"
#include "puzzle/view/ESortingLayer.h"
#include "tests/server/FakeGameServer.h"
#include "tests/server/FillTable.h"

namespace game
{
namespace
{
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

class ItemsTest : public HudFixture
{
protected:
    // The guide lifts the tiles that can be hit to the front layer, so the layer number tells
    // targets from the rest.
    static bool IsLifted(const TileObject* object)
    {
        return object->GetObject().Layer() == platform::Layers::Number(ESortingLayer::L_INGAME_FRONT);
    }
    void Pick(int slot)
    {
        hand.Tap(ItemButton(slot));
        // The tap has run two frames of its own; two more give the HUD time to act on the click
        // before a test looks at the guide.
        Frames(2);
    }
    // Taps the slot's button inside the guide, not the one in the item bar. This closes the guide
    // without spending the item.
    void LeaveGuide(int slot)
    {
        Frames(30);
        hand.Tap(*Hud().ItemGuideUI().GetObject().Find("BTN_root/Item" + std::to_string(slot)));
        Frames(2);
    }
    static std::vector<std::string> Notice()
    {
        // Reads whichever popup lies on top, so a popup must be open, and an earlier notice should
        // be gone before the next one is read.
        return Texts(PopupManager::Instance().topPopup()->GetObject());
    }
};

class FreeItemsTest : public ItemsTest
{
protected:
    FreeItemsTest() { world->SetActiveScene(std::string(EScene::MATCH3_PUZZLE_SCENE)); }
};

TEST_F(FreeItemsTest, EachHitsItsCellsAndCostsNoTurn)
{
    // The target, both ends of its row and both ends of its column, so the jails that lose a layer
    // show the shape of the hit.
    const int cells[] = {At(5, 5), At(1, 5), At(9, 5), At(5, 1), At(5, 9)};
    // Slot 1 hits the target alone, slot 2 its row and slot 3 its column. The cells stand in the
    // same order as above, because the copy below keeps that order and the vectors are compared
    // element by element.
    const std::vector<int> HIT[] = {
        {At(5, 5)}, {At(5, 5), At(1, 5), At(9, 5)}, {At(5, 5), At(5, 1), At(5, 9)}};
    for (int slot = 1; slot <= 3; ++slot)
    {
        SCOPED_TRACE(slot);
        Start(PlainBoardWith({{5, 5, 'j'},
                              {1, 5, 'j'},
                              {9, 5, 'j'},
                              {5, 1, 'j'},
                              {5, 9, 'j'},
                              {1, 9, '2'},
                              {2, 8, '3'},
                              {3, 8, '2'}}) +
              "key\n  j = jail 3, block 5\n");
        const int turns = Result::RemainTurn;
        Pick(slot);
        hand.Tap(At(5, 5));
        Settle();
        std::vector<int> hit;
        // The jails start at 3, so a lower value, or no obstacle at all, means that the item
        // reached the cell.
        std::ranges::copy_if(cells, std::back_inserter(hit),
                             [this](int cell) { return !Obstacle(cell) || Obstacle(cell)->TypeValue() < 3; });
        EXPECT_EQ(hit, HIT[slot - 1]);
        EXPECT_EQ(Result::RemainTurn.Get(), turns);
        EXPECT_EQ(Result::IngameItemSpent.Get(), 1);
        EXPECT_FALSE(Hud().ItemGuideUI().IsActive());
    }
}

TEST_F(FreeItemsTest, NoMoveRobsOneOfItsTargetOnItsWay)
{
    for (int slot = 1; slot <= 3; ++slot)
    {
        SCOPED_TRACE(slot);
        // The special in the corner lies outside the row and the column of (5, 5), so none of the
        // three items hits it.
        Start(PlainBoardWith({{1, 9, 's'}}) + "key\n  s = special 2\n");
        const int turns = Result::RemainTurn;
        Pick(slot);
        hand.Tap(At(5, 5));
        // After 10 frames the item is still on its way, and a tap on the special must not count as
        // a move.
        Frames(10);
        hand.Tap(At(1, 9));
        Settle();
        EXPECT_EQ(Result::RemainTurn.Get(), turns);
        // The same tap costs one turn once the board has settled, which shows that the special was
        // still there and that the earlier tap was ignored, not merely delayed.
        hand.Tap(At(1, 9));
        Settle();
        EXPECT_EQ(Result::RemainTurn.Get(), turns - 1) << "then they count again";
    }
}

TEST_F(FreeItemsTest, TheGuideLiftsWhatCanBeHitAndTakesNoOtherGesture)
{
    // The pairs differ only in their state: number box 1 can be hit and number box 2 can't, the
    // plain candle can and candle 1 can't.
    Start(PlainBoardWith(
              {{4, 4, 'a'}, {6, 4, 'b'}, {8, 4, 'c'}, {9, 4, 'd'}, {1, 9, '2'}, {2, 8, '3'}, {3, 8, '2'}}) +
          "key\n  a = number box 1\n  b = number box 2\n  c = candle 1\n  d = candle\n");
    Pick(2);
    EXPECT_THAT(Texts(Hud().ItemGuideTopUI().GetObject()), Contains("Row Rocket"));
    EXPECT_TRUE(IsLifted(Block(At(1, 1))));
    EXPECT_TRUE(IsLifted(Obstacle(At(4, 4))));
    EXPECT_TRUE(IsLifted(Obstacle(At(9, 4))));
    EXPECT_FALSE(IsLifted(Obstacle(At(6, 4))));
    EXPECT_FALSE(IsLifted(Obstacle(At(8, 4)))) << "a candle that is out";

    // Two taps on cells that were not lifted, and a drag over cells that would be a swap without
    // the guide. None of them may start anything or end the selection.
    hand.Tap(At(6, 4));
    hand.Tap(At(8, 4));
    hand.Drag(At(1, 1), At(2, 1));
    EXPECT_FALSE(game.Board().IsBusyTile(At(1, 1)));
    EXPECT_TRUE(State::HasState(State::SELECT_IG_ITEM));

    LeaveGuide(2);
    EXPECT_FALSE(State::HasState(State::SELECT_IG_ITEM));
    EXPECT_FALSE(IsLifted(Block(At(1, 1))));
    // Settling first gives a hit that was wrongly set off the time to show up in the count.
    Settle();
    EXPECT_EQ(Result::IngameItemSpent.Get(), 0);
}

TEST_F(FreeItemsTest, TheGuidesCardFliesOffAndMayBeCalledBackOnItsWay)
{
    Start(BoardAround());
    const IGItemGuideTopUI& card = Hud().ItemGuideTopUI();
    Pick(1);
    LeaveGuide(1);
    // The guide was left only two frames ago, so its card is still flying off when the next slot
    // is picked.
    EXPECT_TRUE(card.IsActive());
    Pick(2);
    Frames(60);
    // Had the first flight gone on to its end, it would have hidden the card that now belongs to
    // slot 2.
    EXPECT_TRUE(card.IsActive());

    LeaveGuide(2);
    Frames(30);
    EXPECT_FALSE(card.IsActive());
}

TEST_F(FreeItemsTest, AThumbThatRestsOnTheBoardAimsNone)
{
    // A second finger can stay down while finger 1, the hand's default, taps the buttons.
    constexpr int THUMB = 2;
    Start(PlainBoardWith({{5, 5, 's'}}) + "key\n  s = special 2\n");
    const int turns = Result::RemainTurn;
    hand.Press(Hand::Over(At(5, 5)), THUMB);
    Pick(1);
    // The thumb went down before the guide opened, so lifting it over a valid target must not
    // count as choosing that target.
    hand.Release(THUMB);
    Frames(30);
    EXPECT_TRUE(Hud().ItemGuideUI().IsActive());

    // The other way round: the thumb goes down while the guide is open and lifts after it was
    // left. The lift must neither aim the item nor tap the special below it.
    hand.Press(Hand::Over(At(5, 5)), THUMB);
    LeaveGuide(1);
    hand.Release(THUMB);
    Settle();
    EXPECT_EQ(Result::IngameItemSpent.Get(), 0);
    EXPECT_EQ(Result::RemainTurn.Get(), turns) << "nor does it set off what it lay on";
}

TEST_F(FreeItemsTest, OfTwoButtonsInOneFrameTheOneThatIsExplainedIsUsed)
{
    Start(BoardAround());
    // Two taps of the hand would fall into different frames, so the click handler is called
    // directly, twice before a frame runs.
    Hud().ItemUI().OnItemButtonClick(2);
    Hud().ItemUI().OnItemButtonClick(3);
    Frames(3);
    EXPECT_THAT(Texts(Hud().ItemGuideTopUI().GetObject()), Contains("Row Rocket"));
    // 4002 is the item of slot 2. The text on the card and the selected id must both come from the
    // first click; a mix would spend another item than the one explained.
    EXPECT_EQ(Hud().ItemUI().SelectedItemId(), 4002);
}

TEST_F(FreeItemsTest, AHintGivesWayToAPressButAMoveDoesNot)
{
    Start(BoardAround());
    // Waits up to 20 * 60 = 1200 frames for the hint and stops as soon as it shows. The assertion
    // below ends the test if it never came.
    for (int frame = 0; frame < 20 * 60 && !Effects().FindEffect<IGMatchEdgeEffect>(); ++frame)
        Frames(1);
    Frames(2);
    ASSERT_TRUE(Effects().FindEffect<IGMatchEdgeEffect>());
    Pick(1);
    EXPECT_TRUE(Hud().ItemGuideUI().IsActive());
    LeaveGuide(1);

    hand.Drag(At(1, 1), At(2, 1));
    // The swap is still running when the button is pressed. The press is dropped, not kept for
    // later, so the guide is closed even after the board has settled.
    Pick(1);
    Settle();
    EXPECT_FALSE(Hud().ItemGuideUI().IsActive());
}

TEST_F(FreeItemsTest, AShakeGivesTheBoardItsCameraBack)
{
    Start(BoardAround());
    Post(ShowCameraShakeEX{});
    Post(ShowCameraShakeEX{.Type = ShowCameraShakeEX::SMALL});
    Frames(1);
    // Two shakes posted in one frame make a single effect, and the main camera is off while it
    // runs.
    EXPECT_EQ(Effects().ActivedEffectCount(), 1);
    EXPECT_FALSE(game.Main().MainCamera()->IsEnabled());
    Settle();
    EXPECT_TRUE(game.Main().MainCamera()->IsEnabled());

    Post(ShowCameraShakeEX{});
    Frames(1);
    // Clearing the controller cuts the shake short. The main camera must come back on this way
    // too, not only when the effect runs to its end.
    game.Main().ClearController();
    EXPECT_TRUE(game.Main().MainCamera()->IsEnabled());
}

class OwnedItemsTest : public ItemsTest
{
protected:
    // Gives a JSON member without the outer braces, so that it can fill the model as it is or be
    // wrapped into a server's answer. The doubled braces come out as single ones: Owned(2, 1)
    // holds a count of 2 for item 4001 and of 1 for item 4002.
    static std::string Owned(int missiles, int rows)
    {
        return platform::Format(
            R"("adventure_item_set": {{"4001": {{"item_id": 4001, "count": {0}}}, "4002": {{"item_id": 4002, "count": {1}}}}})",
            missiles, rows);
    }

    OwnedItemsTest() { ReachStage(12); }

    FakeGameServer server;
};

TEST_F(OwnedItemsTest, TheOneThatIsPaidForPlaysWhateverIsPressedMeanwhile)
{
    FillModel(Owned(2, 1));
    // The answer carries the counts after the payment, one missile fewer than the model was filled
    // with. The button's label is checked against it below.
    server.answer = [](auto&) { return "{" + Owned(1, 1) + "}"; };
    Start(PlainBoardWith({{5, 5, 'j'}, {8, 5, 'j'}, {1, 9, '2'}, {2, 8, '3'}, {3, 8, '2'}}) +
          "key\n  j = jail 3, block 5\n");
    Pick(1);
    hand.Tap(At(5, 5));
    // Slot 2 is clicked directly after the aim, while slot 1 is being paid for. It must not take
    // the place of the paid item.
    Hud().ItemUI().OnItemButtonClick(2);
    Frames(5);
    Settle();

    ASSERT_EQ(server.calls.size(), 1u);
    EXPECT_THAT(server.calls[0].ToText(), HasSubstr(R"(stage=12 season=1 items_count_set={"4001":"1"})"));
    // One layer off the target and none off (8, 5) in the same row: the item of slot 1 played. The
    // row item of slot 2 would have taken the second jail from 3 to 2 as well.
    EXPECT_EQ(Obstacle(At(5, 5))->TypeValue(), 2);
    EXPECT_EQ(Obstacle(At(8, 5))->TypeValue(), 3);
    EXPECT_THAT(Texts(*ItemButton(1).Parent()), ElementsAre("1"));
    EXPECT_TRUE(State::IsTouchableToUI()) << "no item waits behind the closed guide";
}

TEST_F(OwnedItemsTest, TheBoardWaitsForOneThatIsBeingPaidFor)
{
    FillModel(Owned(2, 1));
    // The slow answer makes the second tap land while the payment is under way. Without the wait
    // that tap would set off the special and cost a turn.
    server.seconds = 3;
    Start(PlainBoardWith({{5, 5, 's'}}) + "key\n  s = special 2\n");
    const int turns = Result::RemainTurn;
    Pick(1);
    hand.Tap(At(5, 5));
    hand.Tap(At(5, 5)); // An impatient player.
    Settle();
    EXPECT_EQ(Result::IngameItemSpent.Get(), 1);
    EXPECT_EQ(Result::RemainTurn.Get(), turns);
}

TEST_F(OwnedItemsTest, ARefusedOneClosesItsGuide)
{
    FillModel(Owned(2, 0));
    // The guide opens without asking the server; the failure only comes once a target has been
    // tapped.
    server.answer = [](auto&) { return FakeGameServer::Failure(404); };
    Start(BoardAround());
    Pick(1);
    ASSERT_TRUE(Hud().ItemGuideUI().IsActive());
    hand.Tap(At(1, 1));
    Settle();
    EXPECT_FALSE(Hud().ItemGuideUI().IsActive());
    EXPECT_EQ(Result::IngameItemSpent.Get(), 0);
}

TEST_F(OwnedItemsTest, AnAnswerAfterTheGamePlaysNothingInTheNext)
{
    FillModel(Owned(2, 0));
    Start(BoardAround());
    Pick(1);
    hand.Tap(At(5, 5));
    // The first game is replaced right after the aim. Its request has gone out, but the answer
    // must not spend an item in the new game.
    Start(BoardAround());
    EXPECT_EQ(server.calls.size(), 1u);
    EXPECT_EQ(Result::IngameItemSpent.Get(), 0);
}

TEST_F(OwnedItemsTest, ATutorialGivesOneToTry)
{
    struct Tutorial : TutorialPort
    {
        bool IsStart() const override { return true; }
        int CurrentTutorialID() const override { return id; }
        int id = SECOND_ITEM;
    };
    // The first text beside the button is the count it shows.
    const auto shown = [this](int slot) { return Texts(*ItemButton(slot).Parent()).at(0); };
    FillModel(Owned(0, 0));
    Start(BoardAround());
    const auto tutorial = std::make_shared<Tutorial>();
    TutorialPort::Use(tutorial);
    // The tutorial comes into use after the board has started, so the buttons must be told to read
    // their counts again.
    Hud().ItemUI().Refresh();
    // The labels of the three slots side by side. The model owns none of the first two items, so
    // "010" means that the tutorial lends one of slot 2 alone.
    EXPECT_EQ(shown(1) + shown(2) + shown(3), "010");
    EXPECT_EQ(Hud().ItemUI().ItemCount(4002), 1);

    tutorial->id = TutorialPort::FIRST_ITEM;
    Hud().ItemUI().Refresh();
    // With the first item's tutorial, all three slots show one.
    EXPECT_EQ(shown(1) + shown(2) + shown(3), "111");
}

TEST_F(ItemsTest, ALockedOneTellsWhy)
{
    // Two reasons for a lock: at stage 10, item 4002 is still two stages away, while 4003 has long
    // been unlocked but is barred by the stage itself.
    FillTable("item",
              "{id: 4001, unlock_stage: 5}, {id: 4002, unlock_stage: 12}, {id: 4003, unlock_stage: 5}");
    FillTable("stage", R"({id: 10, stage_id: 10, moves: 20, item_lock: "4003"})");
    ReachStage(10);
    Start(BoardAround());
    Pick(2);
    EXPECT_THAT(Notice(), Contains("Unlocks at stage 12."));
    // Lets the first notice go away before the second one is read.
    Frames(200);
    Pick(3);
    EXPECT_THAT(Notice(), Contains(HasSubstr("can't use")));
    EXPECT_FALSE(Hud().ItemGuideUI().IsActive());
}

// On tall screens the bar stands lower.
TEST_F(ItemsTest, TheNoticeOfALockedOneStandsAboveItWhereverThatIs)
{
    ReachStage(1);
    Start(BoardAround());
    // Three steps up from the button lead past its root and its element to the bar that holds all
    // slots.
    platform::Object& bar = *ItemButton(1).Parent()->Parent()->Parent();
    // The first round leaves the bar in place, the second moves it down by 90.
    for (const float height : {0.0f, -90.0f})
    {
        bar.SetPosition({bar.Position().x, bar.Position().y + height});
        Pick(1);
        const auto* bubble = PopupManager::Instance().topPopup()->GetObject().FindBelow("BGText");
        // Measured from the button, not from the screen. A bubble that stayed put would change the
        // gap by 90 between the rounds, more than the limits of 50 and 90 allow.
        const float gap = bubble->WorldPosition().y - ItemButton(1).WorldPosition().y;
        EXPECT_GT(gap, 50) << height;
        EXPECT_LT(gap, 90) << height;
        Frames(200);
    }
}

TEST_F(ItemsTest, AnEmptyOneIsOffered)
{
    struct Shop : LobbyPort
    {
        void OfferItem(int itemId, std::string_view, const std::function<void(bool)>& closed) override
        {
            // Answers at once, with a purchase for item 4002 and without one for others.
            closed(itemId == 4002);
        }
    };
    LobbyPort::Use(std::make_shared<Shop>());
    ReachStage(12);
    Start(BoardAround());
    Pick(1);
    // The offer for slot 1 was declined, so no notice may follow it.
    EXPECT_TRUE(PopupManager::Instance().hasNoPopup());
    Pick(2);
    EXPECT_THAT(Notice(), Contains("Row Rocket x3: all yours!"));
}
}
}
