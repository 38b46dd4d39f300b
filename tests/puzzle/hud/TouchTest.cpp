/*
 * Tests how raw touches become gestures, pairs of a start cell and an end cell: the same cell
 * twice for a tap, two neighbours for a swap. Some tests switch the game's own use of touches off
 * and read the gestures frame by frame, so nothing moves on the board. Others leave it on and look
 * at whether a cell becomes busy or a turn is spent, also with popups open. The last test covers
 * the effect that points out the remaining ice.
 */
#include "HudFixture.h"

#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/popups/PopupSimple.h"
#include "puzzle/effects/flow/IGMissionNotifyEffect.h"
#include "puzzle/engine/touch/IGTouchController.h"

namespace game
{
namespace
{
using platform::Input;
using platform::Vec2;
using testing::ElementsAre;
using testing::IsEmpty;
using Gesture = std::pair<int, int>;

class TouchTest : public HudFixture
{
protected:
    static constexpr int CENTER = At(5, 5);

    // The gestures of the next frame, read as a tutorial reads them: nothing comes of them.
    std::vector<Gesture> Read()
    {
        // Switched off before the frame runs, so the gestures are left to be read instead of being
        // played.
        game.Main().ToLuaSetActiveTouchController(false);
        Frames(1);
        std::vector<Gesture> gestures;
        // No data at all counts as no gestures.
        for (const auto& result :
             game.Main().ToLuaGetTouchData().value_or(std::vector<IGTouchController::TouchResultData>()))
            gestures.emplace_back(result.StartTouchIndex, result.EndTouchIndex);
        return gestures;
    }
    // The first call for a finger puts it down, later ones move it, and each takes one frame.
    std::vector<Gesture> Move(Vec2 place, int finger = 1)
    {
        Input::Current().Touch(finger, place);
        return Read();
    }
    std::vector<Gesture> Lift(int finger = 1)
    {
        Input::Current().Release(finger);
        return Read();
    }
    // A tile is busy once a swap has begun or once a tap has set off the special on it.
    bool IsSwapping(int cell) const { return game.Board().IsBusyTile(cell); }
};

TEST_F(TouchTest, ADragMeansTheNeighbourInItsMainDirection)
{
    struct Case
    {
        const char* what;
        Vec2 from; // The middle of the cell.
        Vec2 way;
        int whileDown; // -1: nothing yet
        int whenLifted;
    };
    // The threshold lies above 26 and is passed at 26.5. The vertical case goes 30.9 sideways and
    // 30.1 up, near enough to a tie to count as up. The long drag still reaches just one cell. The
    // last one starts 30 below the centre and goes only 15 further, too short while the finger is
    // down, but it ends in the next cell and so counts on lifting.
    const Case cases[] = {
        {"just far enough", {}, {26.5f, 0}, At(6, 5), -1},
        {"too short is a tap", {}, {26, 0}, -1, CENTER},
        {"a tie is vertical", {}, {-30.9f, 30.1f}, At(5, 4), -1},
        {"far and aslant", {}, {-200, -90}, At(4, 5), -1},
        {"short, but over the border", {0, -30}, {0, -15}, -1, At(5, 6)},
    };
    Start(BoardAround());
    // A negative cell stands for no gesture at all.
    const auto to = [](int cell)
    { return cell < 0 ? std::vector<Gesture>() : std::vector{Gesture(CENTER, cell)}; };
    for (const Case& drag : cases)
    {
        SCOPED_TRACE(drag.what);
        const Vec2 start = Hand::Over(CENTER) + drag.from;
        EXPECT_THAT(Move(start), IsEmpty());
        EXPECT_EQ(Move(start + drag.way), to(drag.whileDown));
        EXPECT_EQ(Lift(), to(drag.whenLifted));
    }
}

TEST_F(TouchTest, AFlickBetweenTwoFramesIsNoTap)
{
    Start(BoardAround());
    // The whole flick takes place before a frame runs. The first read gives nothing, the second
    // gives the swap, and the third shows that it is not given twice.
    Input::Current().Touch(1, Hand::Over(CENTER));
    Input::Current().Move(1, Hand::Over(CENTER) + Vec2{30, 0});
    Input::Current().Release(1);
    EXPECT_THAT(Read(), IsEmpty());
    EXPECT_THAT(Read(), ElementsAre(Gesture(CENTER, At(6, 5))));
    EXPECT_THAT(Read(), IsEmpty());
}

TEST_F(TouchTest, AFlickMayLeaveTheBoardBetweenTwoFrames)
{
    Start(BoardAround());
    // In a single frame the finger passes the neighbour and leaves the board. The direction
    // decides, not the cell below the finger: 120 up from (5, 2) still means (5, 1).
    for (const auto& [from, way, to] : {std::tuple(At(5, 2), 120, At(5, 1)), {At(5, 8), -200, At(5, 9)}})
    {
        Move(Hand::Over(from));
        EXPECT_THAT(Move(Hand::Over(from) + Vec2{0, static_cast<float>(way)}),
                    ElementsAre(Gesture(from, to)));
        Lift();
    }
}

TEST_F(TouchTest, ATapMaySlipTowardsTheEdgeOfTheBoard)
{
    constexpr int OUTERMOST = At(9, 5);
    Start(BoardAround());
    Move(Hand::Over(OUTERMOST));
    // 27 is enough for a swap elsewhere, but there is no cell to the right of column 9. The touch
    // stays undecided and becomes a tap when lifted.
    EXPECT_THAT(Move(Hand::Over(OUTERMOST) + Vec2{27, 0}), IsEmpty());
    EXPECT_THAT(Lift(), ElementsAre(Gesture(OUTERMOST, OUTERMOST)));
}

TEST_F(TouchTest, EachFingerGivesOneGestureAndMayComeFromBesideTheBoard)
{
    Start(BoardAround());
    Input::Current().Touch(2, Hand::Over(At(2, 2)));
    // This finger starts below the last row. Its gesture begins at the first cell it enters, (5,
    // 9).
    Move(Hand::Over(At(5, 10)));
    EXPECT_THAT(Move(Hand::Over(At(5, 9))), IsEmpty());
    // Set without a frame of its own, so both fingers complete their gestures in the same frame,
    // in no fixed order.
    Input::Current().Touch(2, Hand::Over(At(3, 2)));
    EXPECT_THAT(Move(Hand::Over(At(5, 8))),
                testing::UnorderedElementsAre(Gesture(At(2, 2), At(3, 2)), Gesture(At(5, 9), At(5, 8))));
    // The finger has given its gesture, so moving on and lifting yield nothing more.
    EXPECT_THAT(Move(Hand::Over(At(5, 7))), IsEmpty());
    EXPECT_THAT(Lift(), IsEmpty());
}

TEST_F(TouchTest, TheMouseCountsOnlyWithoutAFinger)
{
    Start(BoardAround());
    const auto click = [this]
    {
        Input::Current().MoveMouse(Hand::Over(CENTER));
        Input::Current().PressMouse(true);
        Read();
        Input::Current().PressMouse(false);
        return Read();
    };
    EXPECT_THAT(click(), ElementsAre(Gesture(CENTER, CENTER)));
    // A finger that stays down silences the mouse, and the same click now gives nothing.
    Move({360, 1100});
    EXPECT_THAT(click(), IsEmpty());
}

TEST_F(TouchTest, ASwapStartsInTheFrameThatCrossesTheThreshold)
{
    Start(BoardAround());
    hand.Press(Hand::Over(CENTER));
    // 26 is still below the threshold. One unit more crosses it, and the swap begins in that very
    // frame, with the finger still down.
    hand.Press(Hand::Over(CENTER) + Vec2{26, 0});
    EXPECT_FALSE(IsSwapping(CENTER));
    hand.Press(Hand::Over(CENTER) + Vec2{27, 0});
    EXPECT_TRUE(IsSwapping(CENTER));
}

TEST_F(TouchTest, APopupKeepsTouchesAwayButANoticeDoesNot)
{
    Start(BoardAround("special 2"));
    PopupSimple::Blank("wait");
    hand.Tap(CENTER);
    // A tap that got through would have set off the special and made its cell busy.
    EXPECT_FALSE(IsSwapping(CENTER));

    PopupManager::Instance().Clear();
    PopupManager::Instance().Show<PopupNoticeText>();
    hand.Tap(CENTER);
    EXPECT_TRUE(IsSwapping(CENTER));
}

TEST_F(TouchTest, AThumbThatRestsThereWhileAPopupIsOpenSetsNothingOff)
{
    Start(BoardAround("special 2"));
    hand.Press(Hand::Over(CENTER));
    PopupSimple::Blank("wait");
    // This frame sees the finger down while the popup is open. That must spoil the touch for good,
    // even though it lifts over the same cell after the popup has gone.
    Frames(1);
    PopupManager::Instance().Clear();
    Frames(1);
    hand.Release();
    EXPECT_FALSE(IsSwapping(CENTER));
}

TEST_F(TouchTest, ABlockThatWaitsInItsSpawnerCantBeSetOff)
{
    constexpr int SPAWNER = At(3, 1);
    Start(PlainBoardWith({{3, 1, '.'}}), "collect 999 block 1\ndrop 3: special 1");
    // Makes sure that a special really waits there; on an empty cell the tap would cost no turn
    // anyway.
    ASSERT_TRUE(EBlockObjectType::IsSpecial(Block(SPAWNER)->Type()));
    const int turns = Result::RemainTurn;
    game.Tap(SPAWNER);
    Settle();
    EXPECT_EQ(Result::RemainTurn, turns);
}

TEST_F(TouchTest, PointsOutTheLastIceAfterAWhileOfRest)
{
    const auto isPointedOut = [this](std::initializer_list<Letter> ice)
    {
        Start(PlainBoardWith(ice) + "key\n  i = ice 1, block 5\n");
        // Waits at most 12 * 60 = 720 frames for the effect.
        for (int frame = 0; frame < 12 * 60 && !Effects().FindEffect<IGMissionNotifyEffect>(); ++frame)
            Frames(1);
        return Effects().FindEffect<IGMissionNotifyEffect>() != nullptr;
    };
    // Six pieces of ice are too many to be pointed out; with five the effect appears.
    EXPECT_FALSE(
        isPointedOut({{1, 1, 'i'}, {3, 1, 'i'}, {5, 1, 'i'}, {7, 1, 'i'}, {9, 1, 'i'}, {5, 5, 'i'}}));
    EXPECT_TRUE(isPointedOut({{1, 1, 'i'}, {3, 1, 'i'}, {5, 1, 'i'}, {7, 1, 'i'}, {9, 1, 'i'}}));
    // A touch on the board takes the effect away at once.
    hand.Tap(CENTER);
    EXPECT_FALSE(Effects().FindEffect<IGMissionNotifyEffect>());
}
}
}
