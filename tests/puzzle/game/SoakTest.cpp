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

TEST_F(SoakTest, RandomMovesLeaveNothingBehind)
{
    const int movesEach = CountMoves() / static_cast<int>(StageTexts().size());
    for (const auto& [number, text] : StageTexts())
    {
        SCOPED_TRACE("stage " + std::to_string(number));
        for (int moves = 0, seed = 0; moves < movesEach; ++seed)
        {
            // Effects of different lengths make different things meet.
            game.View().SetPace(0.1f * static_cast<float>(seed % 3));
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
}
}
