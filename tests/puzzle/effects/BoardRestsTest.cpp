/*
 * Disturbs a board at awkward moments and checks that it still comes to rest with its cells in
 * order. The tests hit or swap, let some frames pass, interfere again and then call Settle. Two of
 * them repeat this over a range of delays, because the outcome could depend on the frame.
 */
#include "puzzle/model/state/IGDataCoordinate.h"
#include "tests/puzzle/view/ViewFixture.h"

namespace game
{
namespace
{
using BoardRestsTest = ViewFixture;

TEST_F(BoardRestsTest, LeavesASpecialBlockAtTheCentreOfALargeMatch)
{
    Start(PLAIN_BOARD);
    Match({At(4, 9), At(3, 9), At(5, 9), At(6, 9)}, 401);
    Settle();
    EXPECT_EQ(Block(At(4, 9))->Type(), EBlockObjectType::SPECIAL);
    EXPECT_EQ(Block(At(4, 9))->TypeValue(), EBlockObjectTypeValue::Special::SPECIAL_4L);
    // The match took a block out of column 3, so its top cell must have been filled again.
    EXPECT_NE(Block(At(3, 1)), nullptr);
}

// A projectile is on its way to a candle that is out while the last one of the group goes out.
TEST_F(BoardRestsTest, CandlesLeaveEvenIfOneIsAboutToBeHit)
{
    std::string board = PLAIN_BOARD;
    // The new text is as long as the old, 9 characters, so only the fourth and fifth cell of the
    // top row change.
    board.replace(board.find("1 2 3 4 1"), 9, "1 2 3 c c");
    Start(board + "key\n  c = candle\n");
    const int first = At(4, 1), last = At(5, 1);
    const auto hit = [this](int cell, bool delayed)
    {
        Hit(cell, ObstacleObject::LAYER, {.DelayedRemove = delayed});
        Frames(200);
    };
    hit(first, false); // The board has no move then, and is shuffled.
    // The state is set by hand to that of a piece awaiting a projectile; the delayed hit below is
    // the projectile's arrival.
    game.Board().Get<ObstacleObject>(first)->ChangeStateTo(ETileObjectState::WAIT_DESTROYING);
    hit(last, false);
    hit(first, true);
    EXPECT_EQ(game.Board().Get<ObstacleObject>(first), nullptr);
    EXPECT_EQ(game.Board().Get<ObstacleObject>(last), nullptr);
    Settle();
}

TEST_F(BoardRestsTest, WhatSurvivesAHitInMidAirStillLandsInItsCell)
{
    for (int delay = 1; delay < 40; ++delay)
    {
        Start(PlainBoardWith({{5, 4, 'p'}}) + "key\n  p = pudding 2\n");
        const BlockObject* pudding = Block(At(5, 4));
        // The block under the pudding goes, so the pudding falls, and the delay decides where in
        // its fall the second hit meets it.
        Hit(At(5, 5));
        Frames(delay);
        // The index is read anew, since the pudding may have changed cells by now.
        Hit(pudding->Index(), BlockObject::LAYER, {.UseItem = true});
        Settle();
        ASSERT_EQ(pudding->TypeValue(), 1) << delay;
        EXPECT_EQ(platform::Vec2(pudding->Position()),
                  IGData::Coordinate::WorldIndexToPosition(pudding->Index()))
            << delay;
    }
}

// They reserve every cell when they are swapped, and strike a moment later.
TEST_F(BoardRestsTest, WhatLeavesBeforeTwoMirrorBallsStrikeLeavesNoCellReserved)
{
    for (const std::string kind : {"fruit basket 1", "colour box 4", "candle", "fire cracker 2"})
    {
        // Delays run from 0 to 112 in steps of 8, which makes 15 games for one kind.
        for (int delay = 0; delay < 120; delay += 8)
        {
            SCOPED_TRACE(kind + " after " + std::to_string(delay));
            Start(PlainBoardWith(
                      {{5, 3, 'x'}, {6, 3, 'x'}, {5, 4, 'x'}, {6, 4, 'x'}, {4, 8, 's'}, {5, 8, 's'}}) +
                  "key\n  s = special 4\n  x = " + kind + "\n");
            Hit(At(5, 3));
            Frames(delay);
            game.Swap(At(4, 8), At(5, 8));
            Settle();
        }
    }
}
}
}
