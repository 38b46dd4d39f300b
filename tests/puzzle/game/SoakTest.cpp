#include "GameFixture.h"

namespace game
{
namespace
{
using SoakTest = GameFixture;

TEST_F(SoakTest, RandomMovesLeaveNothingBehind)
{
    const int movesEach = SoakMoves() / static_cast<int>(StageTexts().size());
    for (const auto& [number, text] : StageTexts())
    {
        SCOPED_TRACE("stage " + std::to_string(number));
        for (int moves = 0, seed = 0; moves < movesEach; ++seed)
        {
            Start(text, 100000, seed);
            while (moves < movesEach && !IGData::State::HasState(IGData::State::CLEAR_GAME))
            {
                ASSERT_TRUE(game.Settle()) << "seed " << seed << ": " << FindFaults();
                ASSERT_EQ(FindFaults(), "") << "seed " << seed;
                moves += DoRandomMove();
                game.Frame();
            }
        }
    }
    EXPECT_THAT(errors, testing::IsEmpty());
}

// A player who waits for nothing: drags and taps anywhere, while blocks fall and things go off.
TEST_F(SoakTest, HasteLeavesNothingBehind)
{
    const int gamesEach = SoakMoves() / 400;
    for (const auto& [number, text] : StageTexts())
    {
        for (int seed = 0; seed < gamesEach; ++seed)
        {
            SCOPED_TRACE("stage " + std::to_string(number) + ", seed " + std::to_string(seed));
            Start(text, 100000, seed);
            for (int round = 0; round < 10; ++round)
            {
                for (int touch = 0; touch < 20; ++touch)
                {
                    TouchAnywhere();
                    for (int frame = platform::Random::Range(1, 12); frame > 0; --frame)
                        game.Frame();
                }
                const bool isSettled = game.Settle();
                if (IGData::State::HasState(IGData::State::CLEAR_GAME))
                    break; // the bonus time is endless with so many turns
                ASSERT_TRUE(isSettled) << FindFaults();
                ASSERT_EQ(FindFaults(), "");
            }
        }
    }
    EXPECT_THAT(errors, testing::IsEmpty());
}
}
}
