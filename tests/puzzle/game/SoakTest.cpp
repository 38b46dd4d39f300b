#include "GameFixture.h"

#include <cstdlib>

namespace game
{
namespace
{
using SoakTest = GameFixture;

// SOAK_MOVES=10000 build/debug/test_puzzle_game --gtest_filter=Soak*
int CountMoves()
{
    const char* wanted = std::getenv("SOAK_MOVES");
    return wanted ? std::atoi(wanted) : 800;
}

// Effects of different lengths make different things meet.
float PaceOf(int seed)
{
    return 0.1f * static_cast<float>(seed % 3);
}

TEST_F(SoakTest, RandomMovesLeaveNothingBehind)
{
    const int movesEach = CountMoves() / static_cast<int>(StageTexts().size());
    for (const auto& [number, text] : StageTexts())
    {
        SCOPED_TRACE("stage " + std::to_string(number));
        for (int moves = 0, seed = 0; moves < movesEach; ++seed)
        {
            game.View().SetPace(PaceOf(seed));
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
}

// A player who waits for nothing: drags and taps anywhere, while blocks fall and things go off.
TEST_F(SoakTest, HasteLeavesNothingBehind)
{
    const int gamesEach = CountMoves() / 800;
    for (const auto& [number, text] : StageTexts())
    {
        for (int seed = 0; seed < gamesEach; ++seed)
        {
            SCOPED_TRACE("stage " + std::to_string(number) + ", seed " + std::to_string(seed));
            game.View().SetPace(PaceOf(seed));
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
}
}
}
