#include "GameFixture.h"

namespace game
{
namespace
{
class SoakTest : public EachStageFixture
{
protected:
    ~SoakTest() override { EXPECT_THAT(errors, testing::IsEmpty()); }

    static constexpr int ENDLESS = 100000; // So many turns. The bonus time is endless with them.
    // The state goes with the game.
    bool IsCleared() const
    {
        return IGData::State::HasState(IGData::State::CLEAR_GAME) || !game.Main().IsActivated();
    }
};
INSTANTIATE_TEST_SUITE_P(All, SoakTest, testing::ValuesIn(EachStageFixture::Numbers()),
                         testing::PrintToStringParamName());

TEST_P(SoakTest, RandomMovesLeaveNothingBehind)
{
    const int wanted = SoakMoves() / static_cast<int>(StageTexts().size());
    for (int moves = 0, seed = 0; moves < wanted; ++seed)
    {
        Start(Text(), ENDLESS, seed);
        ASSERT_TRUE(game.Settle()) << "seed " << seed;
        while (moves < wanted && !IsCleared())
        {
            ASSERT_TRUE(game.Settle()) << "seed " << seed << ": " << FindFaults();
            ASSERT_EQ(FindFaults(), "") << "seed " << seed;
            moves += DoRandomMove();
            game.Frame();
        }
    }
}

// A player who waits for nothing: drags and taps anywhere, while blocks fall and things go off. He has luck
// with special blocks, and uses an item now and then.
TEST_P(SoakTest, HasteLeavesNothingBehind)
{
    for (int seed = 0; seed < SoakMoves() / 400; ++seed)
    {
        SCOPED_TRACE("seed " + std::to_string(seed));
        Start(Text(), ENDLESS, seed);
        ASSERT_TRUE(game.Settle());
        for (int round = 0; round < 10; ++round)
        {
            for (int touch = 0; touch < 20; ++touch)
            {
                TouchAnywhere();
                if (touch % 10 == 5)
                    CombineAnywhere();
                if (touch % 10 == 8)
                    HitAnywhere();
                Frames(platform::Random::Range(1, 12));
            }
            for (int frame = 0; frame < 3600 && !game.IsSettled() && !IsCleared(); ++frame)
                game.Frame();
            // What still flies to the panel may clear the stage any time.
            ASSERT_TRUE(IsCleared() || game.Settle() || IsCleared()) << FindFaults();
            if (IsCleared())
                break;
            ASSERT_EQ(FindFaults(), "");
        }
    }
}
}
}
