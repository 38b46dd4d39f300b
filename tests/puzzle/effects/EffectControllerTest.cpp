/*
 * Runs a small effect of known length through the controller and checks when the board counts as
 * settled, when the callback comes and what becomes of the pieces. Brief takes one piece and waits
 * for a number of frames. Ending, throwing, cancelling and skipping are different ways out, and
 * only the first two call back.
 */
#include "tests/puzzle/effects/StoryFixture.h"

namespace game
{
namespace
{
// Shows one piece for so many frames; below 0 it throws.
class Brief : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect(int frames)
    {
        piece = Dequeue(IGResources::FX_HINT);
        // It throws after taking its piece, so the controller has to clean up an effect that had
        // already begun.
        if (frames < 0)
            throw std::runtime_error("broken");
        for (; frames > 0; --frames)
            co_await platform::NextFrame();
    }
    EffectPiece piece;
};
// Behaves just like Brief; only its class differs, which is what finding and removing go by.
class Derived : public Brief
{
};

class EffectControllerTest : public StoryFixture
{
protected:
    EffectControllerTest() { Start(BoardAround()); }

    int ends = 0;
    const IGBaseEffect::Callback count = [this] { ++ends; };
};

TEST_F(EffectControllerTest, TheBoardWaitsForAnEffect)
{
    Effects().ShowEffect<Brief>(nullptr, count, 3);
    Frames(2);
    EXPECT_FALSE(game.IsSettled());
    EXPECT_EQ(ends, 0);
    Frames(2);
    EXPECT_TRUE(game.IsSettled());
    EXPECT_EQ(ends, 1);
    EXPECT_THAT(Shown(IGResources::FX_HINT), testing::IsEmpty());
}

TEST_F(EffectControllerTest, OneThatEndsAtOnceCanBeShownAgainByItsCallback)
{
    Brief* again = nullptr;
    // With 0 frames the effect ends inside ShowEffect, and the callback asks for another at once.
    // The same object must be free for that by then, so both references name one effect.
    Brief& first = Effects().ShowEffect<Brief>(
        nullptr, [&] { again = &Effects().ShowEffect<Brief>(nullptr, count, 2); }, 0);
    EXPECT_EQ(again, &first);
    EXPECT_EQ(Effects().ActivedEffectCount(), 1);
    Frames(3);
    EXPECT_EQ(ends, 1);
}

TEST_F(EffectControllerTest, OneThatThrowsStillEnds)
{
    Effects().ShowEffect<Brief>(nullptr, count, -1);
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(Effects().IsStabled());
    EXPECT_EQ(std::exchange(errors, {}).size(), 1u);
}

TEST_F(EffectControllerTest, CancelsByExactClassWithoutCallingBack)
{
    Derived& derived = Effects().ShowEffect<Derived>(nullptr, {}, 9);
    EXPECT_EQ(Effects().FindEffect<Brief>(), nullptr);
    Effects().ShowEffect<Brief>(nullptr, count, 9);
    // A copy of the handle outlives the effect. When the next effect takes the same piece, the
    // copy must turn false instead of reaching into the new owner's piece.
    const EffectPiece old = Effects().ShowEffect<Brief>(nullptr, count, 9).piece;
    Effects().RemoveEffect<Brief>();
    EXPECT_EQ(Effects().FindEffect([](IGBaseEffect&) { return true; }), std::vector<IGBaseEffect*>{&derived});
    EXPECT_EQ(Shown(IGResources::FX_HINT).size(), 1u);

    Effects().ShowEffect<Derived>(nullptr, {}, 9);
    EXPECT_FALSE(old) << "the piece is another's now";
    // Twelve frames are more than the 9 that the cancelled effects had left, so a late callback
    // would show.
    Frames(12);
    EXPECT_EQ(ends, 0);
}

TEST_F(EffectControllerTest, ASkipTakesAwayWhatWasBeingRemoved)
{
    BlockObject* standing = Block(At(2, 2));
    BlockObject* gone = Block(At(3, 3));
    // Off the board but still held by its effect, this block can't be found by its cell; the skip
    // has to reach it through the effect.
    game.Board().SetTileObject(BlockObject::LAYER, At(3, 3), nullptr);
    Effects().ShowEffect<Brief>(standing, count, 9);
    Effects().ShowEffect<Brief>(gone, count, 9);
    Mono().OnSkipController();
    EXPECT_EQ(Block(At(2, 2)), nullptr);
    EXPECT_FALSE(standing->IsActive() || gone->IsActive());
    EXPECT_TRUE(Effects().IsStabled());
    EXPECT_EQ(ends, 0);
}
}
}
